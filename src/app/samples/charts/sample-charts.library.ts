// What only the charts of the showcase need beside `chart.library.ts`.
import { DataZoomComponent, TitleComponent, ToolboxComponent } from 'echarts/components';
import { use } from 'echarts/core';

use([DataZoomComponent, TitleComponent, ToolboxComponent]);
