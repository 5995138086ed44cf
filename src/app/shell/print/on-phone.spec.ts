/*
 * Checks that on a phone a saved file goes through the file system and share plugins, and that
 * printing goes through the printer plugin instead of the browser. A fake PhoneService hands out
 * mocks in place of the plugins, so the tests run the real helpers and look at the calls that
 * arrive. The mocks are shared by the whole suite, which is why they are prepared anew before each
 * test.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { EMPTY, of } from 'rxjs';
import { VadovoSettingsService } from '../../school-data/vadovo-settings.service';
import { PrintService } from './print.service';
import { injectSaveCsv } from '../../ui/csv';
import { injectOpenFile } from '../../ui/open-file';
import { PhoneService } from '../../core/phone/phone.service';

describe('paper and files on a phone', () => {
  const writeFile = vi.fn();
  const share = vi.fn();
  const printWebView = vi.fn();
  const told = vi.spyOn(window, 'alert');

  beforeEach(async () => {
    // Clearing forgets the calls but keeps what a mock was told to return. A rejection set by an
    // earlier test would therefore last, were the good answers not set again below.
    vi.clearAllMocks();
    told.mockReturnValue();
    writeFile.mockResolvedValue({ uri: 'file:///cache/one' });
    share.mockResolvedValue({});
    printWebView.mockResolvedValue(undefined);
    const phone = {
      platform: async () => 'android',
      loadFilesystem: async () => ({ Filesystem: { writeFile }, Directory: { Cache: 'CACHE' } }),
      loadShare: async () => ({ Share: { share } }),
      loadPrinter: async () => ({ Printer: { printWebView } }),
    };
    // `configurable` lets the next run of this hook define the property again; without it the
    // second definition would throw.
    Object.defineProperty(document, 'fonts', { value: { load: () => [] }, configurable: true });
    TestBed.configureTestingModule({
      providers: [
        { provide: PhoneService, useValue: phone },
        { provide: TranslateService, useValue: { instant: (key: string) => key } },
        {
          provide: VadovoSettingsService,
          useValue: { whenLoaded: async () => undefined, loadSettings: () => EMPTY },
        },
      ],
    });
  });
  // `make` calls `inject`, so it needs an injection context. The extra microtask gives promises
  // that are already resolved, such as the fake platform's answer, a turn before the test goes on.
  const inPhone = async <T>(make: () => T): Promise<T> => {
    const made = TestBed.runInInjectionContext(make);
    await Promise.resolve();
    return made;
  };

  it('hands a file, letter for letter, to the application that the person chooses', async () => {
    const save = await inPhone(injectSaveCsv);
    save('frais.csv', [['Élève', 12]]);
    await vi.waitFor(() => expect(share).toHaveBeenCalled());
    const [{ path, data, directory }] = writeFile.mock.calls[0];
    expect([path, directory]).toEqual(['frais.csv', 'CACHE']);
    // The data is base64: `atob` gives one character per byte, and the bytes are then read as
    // UTF-8. The accented letter takes two bytes, so it would come out wrong if the text had been
    // encoded otherwise. TextDecoder drops a leading byte order mark, so this comparison doesn't
    // tell whether there is one.
    expect(new TextDecoder().decode(Uint8Array.from(atob(data), (c) => c.charCodeAt(0)))).toBe(
      '"Élève","12"',
    );
    expect(share).toHaveBeenCalledWith({ title: 'frais.csv', files: ['file:///cache/one'] });
  });

  it('opens no tab for a PDF, and no folder for a reference with a stroke', async () => {
    const open = vi.spyOn(window, 'open');
    const openFile = await inPhone(injectOpenFile);
    openFile(of(new Blob(['%PDF'])), 'bon-BD/12.pdf', () => undefined);
    await vi.waitFor(() => expect(share).toHaveBeenCalled());
    expect(open).not.toHaveBeenCalled();
    expect(writeFile.mock.calls[0][0].path).toBe('bon-BD-12.pdf');
  });

  // Each row holds the end of the title, the plugin that fails, its message and the number of
  // alerts expected.
  it.each([
    ['nothing when the person changes their mind', share, 'Share canceled', 0],
    ['when no application takes the file', share, 'No app found', 1],
    ['when the phone is full', writeFile, 'ENOSPC', 1],
  ])('says %s', async (_, plugin, message, times) => {
    plugin.mockRejectedValue(new Error(message));
    const save = await inPhone(injectSaveCsv);
    save('frais.csv', []);
    await vi.waitFor(() => expect(plugin).toHaveBeenCalled());
    // The failure is handled in promise callbacks after the plugin was called. A timer fires after
    // those, so the count isn't taken too early; the row that expects 0 would otherwise pass
    // without proving anything.
    await new Promise((resolve) => setTimeout(resolve));
    expect(told).toHaveBeenCalledTimes(times);
  });

  it("prints through the phone's own dialog, and says when it can't", async () => {
    const browser = vi.spyOn(window, 'print').mockReturnValue();
    const printer = await inPhone(() => TestBed.inject(PrintService));
    const drawnAnew = vi.fn();
    addEventListener('beforeprint', drawnAnew, { once: true });
    await printer.printWhenReady();
    expect(drawnAnew).toHaveBeenCalledBefore(printWebView);
    expect(told).not.toHaveBeenCalled();
    // The second print fails, so the one alert counted below belongs to it; the browser's own
    // print must stay unused in both.
    printWebView.mockRejectedValue(new Error('No print service'));
    await printer.printWhenReady();
    expect(told).toHaveBeenCalledOnce();
    expect(browser).not.toHaveBeenCalled();
  });
});
