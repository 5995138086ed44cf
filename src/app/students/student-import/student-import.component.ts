/*
 * Lets a user choose one file, posts it for import and keeps the returned verdicts in `results`
 * for the template. The import and the template download report through one `ScreenWriteService`,
 * provided by the component itself, and `errorMessage` is derived from its outcome. A file has to
 * be chosen before `importFile` sends anything, and a new choice clears the verdicts of the former
 * file. The download runs apart from that path and ends in a saved file or in a refusal text.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { Component, computed, inject, signal } from '@angular/core';
import { routes } from '../../core/route-names';
import { latestRead } from '../../core/latest-read';
import { AcademicApiService } from '../../school-data/academic-api.service';
import { injectSaveFile } from '../../ui/save-file';
import { ScreenWriteService } from '../../ui/screen-write.service';
import { refusalMessage } from '../../ui/write-outcome';
import { StudentImportResult } from '../student.model';
import { StudentsApiService } from '../students-api.service';
import { PAGE } from '../../ui/page';
import { NO_TEMPLATE, readErrorMessage } from './import-error';

const NOT_IMPORTED = 'Import impossible. Vérifiez le modèle et les identifiants de classe/année.';
const NO_ANSWER =
  'Aucune réponse du serveur. Vérifiez la connexion, puis relancez l’import : personne n’est inscrit deux fois.';

/** Brings in many pupils from one file and shows the server's verdict on every line. */
@Component({
  selector: 'app-student-import',
  imports: [PAGE],
  providers: [ScreenWriteService],
  templateUrl: './student-import.component.html',
})
export default class StudentImportComponent {
  private readonly api = inject(StudentsApiService);

  private readonly academicApi = inject(AcademicApiService);
  private readonly saveFile = injectSaveFile();
  protected readonly write = inject(ScreenWriteService);

  protected readonly routes = routes;
  /** What the columns of the file ask for. */
  protected readonly classRead = latestRead(() =>
    this.academicApi.asChoices(this.academicApi.listVadovoClasses()),
  );
  protected readonly classes = computed(() => this.classRead.value() ?? []);
  protected readonly selectedFile = signal<File | null>(null);
  /**
   * An unclear outcome shows NO_ANSWER whatever text it carries; without an outcome the result is
   * undefined and there is nothing to show.
   */
  protected readonly errorMessage = computed(() => {
    const outcome = this.write.outcome();
    return outcome?.isUnclear ? NO_ANSWER : outcome?.text;
  });
  protected readonly results = signal<readonly StudentImportResult[]>([]);

  protected onFileSelected(file: File | undefined): void {
    this.selectedFile.set(file ?? null);
    this.write.begin();
    this.results.set([]);
  }

  protected downloadTemplate(): void {
    this.write.outcome.set(null);
    this.api.downloadImportTemplate().subscribe({
      next: ({ body, headers }) => {
        // An empty string counts as no body, so an empty answer becomes a refusal instead of an
        // empty file.
        if (!body) return this.write.refuse(NO_TEMPLATE);
        // A missing header is taken for CSV, and the substring test also accepts a value with
        // parameters such as "text/csv; charset=UTF-8".
        const isCsv = (headers.get('content-type') ?? 'text/csv').includes('csv');
        const type = isCsv ? 'text/csv;charset=utf-8' : 'application/octet-stream';
        this.saveFile(new Blob([body], { type }), 'modele-import-eleves.csv');
      },
      error: (error: unknown) => void this.explain(error),
    });
  }

  protected importFile(): void {
    const file = this.selectedFile();
    if (!file) return this.write.refuse('Sélectionnez un fichier Excel avant de lancer l’import.');
    const refused = (error: unknown) => refusalMessage(error, NOT_IMPORTED);
    this.write.send(this.api.importStudents(file), { refused }, (_, { data }) => {
      this.results.set(data ?? []);
      // The server may accept a file and still return no lines; the user then gets a refusal text
      // rather than an empty table.
      if (!data?.length) this.write.refuse('Le fichier ne contient aucune ligne.');
    });
  }

  private async explain(error: unknown): Promise<void> {
    console.error('Erreur brute reçue:', error);
    // Anything but an HTTP error becomes null here, which `readErrorMessage` turns into
    // NO_TEMPLATE.
    const body: unknown = error instanceof HttpErrorResponse ? error.error : null;
    if (body instanceof Blob) console.error("Contenu de l'erreur Blob:", await body.text());
    // A Blob can be read more than once, so logging it above does not use it up. The fallback is
    // for an empty text body, which `readErrorMessage` returns as an empty string.
    this.write.refuse((await readErrorMessage(body)) || NO_TEMPLATE);
  }
}
