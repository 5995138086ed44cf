/*
 * Prepares what the template needs to show blocks: media addresses, alternative texts and video
 * frames. The first two are worked out anew at each call, while frame addresses are kept for as
 * long as the component lives.
 */
import { Component, inject, input } from '@angular/core';
import { DomSanitizer, SafeResourceUrl } from '@angular/platform-browser';
import { TranslatePipe } from '@ngx-translate/core';
import { resolveMediaUrl, toYouTubeEmbedUrl } from '../course-media';
import { CourseBlock } from '../course.model';
import { CourseQuizBlockComponent } from './course-quiz-block.component';
import { FormulaRenderPipe } from './formula-render.pipe';

/** The blocks of a chapter as readers see them. */
@Component({
  selector: 'app-course-blocks-view',
  imports: [CourseQuizBlockComponent, FormulaRenderPipe, TranslatePipe],
  templateUrl: './course-blocks-view.component.html',
  styles: `
    .text {
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
    video {
      max-height: 70vh;
    }
  `,
})
export class CourseBlocksViewComponent {
  private readonly sanitizer = inject(DomSanitizer);

  readonly blocks = input<readonly CourseBlock[]>([]);
  readonly apiBaseUrl = input('');

  /** Another object for the same address would load the frame again. */
  private readonly embeds = new Map<string, SafeResourceUrl>();

  protected mediaUrl(content: string | null): string {
    return resolveMediaUrl(content, this.apiBaseUrl());
  }

  /**
   * `Object(...)` turns null or undefined into an empty object, so destructuring can't throw. An
   * `alt` of 5 gives null, an empty string stays one.
   */
  protected blockAlt({ metadata }: CourseBlock): string | null {
    const { alt } = Object(metadata) as { alt?: unknown };
    return typeof alt === 'string' ? alt : null;
  }

  protected embedUrl(content: string | null): SafeResourceUrl | undefined {
    const address = toYouTubeEmbedUrl(content);
    if (!address) return undefined;
    const known = this.embeds.get(address);
    // This switches off Angular's own check of the address, so only what `toYouTubeEmbedUrl`
    // returned may be passed in, never the raw `content`.
    const embed = known ?? this.sanitizer.bypassSecurityTrustResourceUrl(address);
    this.embeds.set(address, embed);
    return embed;
  }
}
