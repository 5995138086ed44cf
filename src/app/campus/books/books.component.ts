/*
 * Declares the library's book page as data: one register object tells the shared record page which
 * rows to read, which filters and columns to show, and what its add and edit dialogs contain. Rows
 * come from DataService through a PagedList. A new book takes the other direction: the typed
 * values are keyed by field name, bookBody turns them into a request body or null, and createBook
 * sends that body. The field names in the add form and the keys read in bookBody therefore have to
 * change together.
 */
import { Component, inject } from '@angular/core';
import { DataService } from '../../school-data/data.service';
import { toIsoDay } from '../../ui/dates';
import { PagedList } from '../../ui/paged-list';
import { RecordPageComponent } from '../../ui/register/register.component';
import { Register } from '../../ui/register/register.model';
import { bookBody } from '../campus-forms';
import { LibraryBook } from '../campus.model';
import { LIBRARY } from '../register-texts';

/** The books of the library; pupils look them up too. */
@Component({
  selector: 'app-books',
  imports: [RecordPageComponent],
  template: '<app-record-page [register]="register" />',
})
export default class BooksComponent {
  /**
   * Has to be a field initializer or constructor code, because inject works only in an injection
   * context. The arrow functions in the register reach the service through this field when they
   * are called.
   */
  private readonly data = inject(DataService);

  /**
   * LIBRARY is spread first, so the reset, apply and search entries after it win over entries of
   * the same name. In the add form, Quantité and Available share the name qty, and bookBody reads
   * a single qty from the values. The minimum and the starting value of 1 agree with its check
   * that qty is at least 1.
   */
  protected readonly register: Register<LibraryBook> = {
    title: 'library.books.title',
    card: 'library.books.list',
    texts: {
      ...LIBRARY,
      reset: 'common.reset',
      apply: 'common.apply',
      search: 'common.search',
    },
    path: '/library/books',
    list: new PagedList<LibraryBook>({
      // Wrapped in a function so that building the register requests nothing by itself; the
      // request is made when the list calls read.
      read: () => this.data.getBookList(),
      serial: 'key',
      steps: 2,
    }),
    filters: [
      { label: 'library.books.bookNo', options: ['501 ', '502', '503', '504'] },
      {
        label: 'library.books.subject',
        options: ['Histoire', 'Géographie', 'Physique', 'Français'],
      },
      {
        label: 'library.moreFilter',
        options: ['ID ', 'Book Name', 'Book No', 'Publisher', 'Author', 'Subject', 'Rack No'],
      },
    ],
    columns: [
      { heading: 'library.columns.id', field: 'id', as: 'id' },
      { heading: 'library.books.bookName', field: 'bookName', isName: true },
      { heading: 'library.books.bookNo', field: 'bookNo' },
      { heading: 'library.books.publisher', field: 'publisher' },
      { heading: 'library.books.author', field: 'author' },
      { heading: 'library.books.subject', field: 'subject' },
      { heading: 'library.books.rackNo', field: 'rackNo' },
      { heading: 'library.books.quantity', field: 'qty' },
      { heading: 'library.books.available', field: 'available' },
      { heading: 'library.books.price', field: 'price' },
      { heading: 'library.books.postDate', field: 'postDate' },
    ],
    add: {
      button: 'library.books.add',
      heading: 'Ajouter un livre',
      submit: 'Ajouter le livre',
      fields: [
        { label: 'Nom du livre', name: 'book_name', required: true },
        { label: 'N° du livre', name: 'book_no', required: true },
        { label: 'N° de rayon', name: 'rack_no' },
        { label: 'Éditeur', name: 'publisher' },
        { label: 'Auteur', name: 'author' },
        { label: 'Matière', name: 'subject' },
        { label: 'Quantité', name: 'qty', as: 'number', min: 1, value: 1, required: true },
        { label: 'Available', name: 'qty', as: 'number', value: 1, locked: true },
        { label: 'Prix', name: 'price', as: 'amount' },
        { label: "Date d'ajout", name: 'post_date', as: 'date' },
      ],
      body: bookBody,
      // Receives what bookBody built, not the raw form: name and number are trimmed, and a picked
      // day such as 2025-03-05 has become 2025-03-05T00:00:00.000Z.
      send: (body, context) => this.data.createBook(body, context),
      incomplete: 'library.books.incomplete',
    },
    edit: {
      heading: 'Modifier le livre',
      submit: 'Save Changes',
      fields: [
        { label: 'Book Name', value: 'Contes du Fouta', placeholder: 'Saisir le nom du livre' },
        { label: 'Book No', value: '501', placeholder: 'Saisir le numéro du livre' },
        { label: 'Rack No', value: '6550', placeholder: 'Saisir le rayon' },
        { label: 'Publisher', value: 'Éditions du Fleuve', placeholder: "Saisir l'éditeur" },
        { label: 'Author', value: 'Aliou Kaba', placeholder: "Saisir l'auteur" },
        { label: 'Subject', value: 'History', placeholder: 'Saisir la matière' },
        { label: 'Qty', value: '150', placeholder: 'Saisir la quantité' },
        { label: 'Available', value: '120', placeholder: 'Saisir la disponibilité' },
        { label: 'Price', value: '$300', placeholder: 'Saisir le prix' },
        { label: 'Post Date', as: 'date', value: toIsoDay(new Date()) },
      ],
    },
  };
}
