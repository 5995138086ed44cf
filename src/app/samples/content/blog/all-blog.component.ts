/*
 * Shows a fixed set of blog posts as cards, without asking a service. Two constant tables, one of
 * texts and one of figures, are joined by position into the objects the template reads. The filter
 * takes its authors from the same posts, and the breadcrumb trail starts with a link to the
 * dashboard.
 */
import { Component } from '@angular/core';
import { routes } from '../../../core/route-names';
import { SampleFieldsComponent } from '../../sample-list/sample-fields.component';
import { choice, SampleField } from '../../sample-list/sample-list.model';
import { PAGE } from '../../../ui/page';
import { BlogDialogComponent } from './blog-dialog.component';

/**
 * Each row reads date, avatar number, author, title, category. The avatar number is a string
 * because its leading zero is part of the file name, as in 'avatar-01.jpg'.
 */
const POSTS = [
  ['July 2024', '27', 'Nadia', 'Ten quiet minutes of reading a day', 'Education'],
  ['12 July 2024', '24', 'Leila', 'A plan for the week that holds', 'Clear Goals'],
  ['10 July 2024', '15', 'Ines', 'Learning fractions in the kitchen', 'Education'],
  ['10 July 2024', '15', 'Ines', 'When homework ends in tears', 'Advice'],
  ['18 July 2024', '01', 'Paul', 'Getting ready for the first exam', 'Advice'],
  ['18 July 2024', '02', 'Grace', 'Small steps towards a better mark', 'Clear Goals'],
] as const;
/**
 * Row by row in the order of `POSTS`, with the columns likes, comments, shares and reviews. A post
 * without a row here would make the mapping below throw.
 */
const FIGURES = [
  [3000, 454, 102, 350],
  [1200, 12, 89, 56],
  [5000, 535, 24, 78],
  [2345, 135, 32, 154],
  [2454, 165, 22, 164],
  [4343, 233, 11, 454],
];

/** The posts of the blog as cards, to look at. */
@Component({
  selector: 'app-all-blog',
  imports: [PAGE, BlogDialogComponent, SampleFieldsComponent],
  templateUrl: './all-blog.component.html',
  styles: `
    .picture {
      width: 10rem;
      aspect-ratio: 8 / 5;
    }
    .words {
      flex: 1 1 16rem;
    }
  `,
})
export default class AllBlogComponent {
  protected readonly trail = [
    { text: 'Dashboard', link: routes.adminDashboard },
    { text: 'Pages' },
    { text: 'Blogs' },
  ];
  /**
   * The slice stops after Nadia, Leila and Ines, because the fourth post is by Ines again and
   * would offer her twice.
   */
  protected readonly filter: readonly SampleField[] = [
    choice('Category', ['Education', 'Clear Goals', 'Advice'], { half: true }),
    choice(
      'Author',
      POSTS.slice(0, 3).map(([, , author]) => author),
      { half: true },
    ),
    choice('Status', ['Active', 'Inactive']),
    { label: 'Added Date', as: 'calendar' },
  ];
  /**
   * Pictures and status depend on the position, so reordering the posts changes both. The third
   * post has index 2: it gets 'blog-03.jpg', 5000 likes and the status Inactive. The fixed zero in
   * the picture name suits up to nine posts.
   */
  protected readonly posts = POSTS.map(([date, avatar, author, title, category], index) => ({
    date,
    author,
    avatar: `assets/img/profiles/avatar-${avatar}.jpg`,
    title,
    category,
    picture: `assets/img/blogs/blog-0${index + 1}.jpg`,
    figures: ['Likes', 'Comments', 'Share', 'Reviews'].map((label, place) => ({
      label,
      count: FIGURES[index][place],
    })),
    status: index === 2 || index === 3 ? 'Inactive' : 'Active',
  }));
  /**
   * The keys must match the status texts set in `posts`.
   */
  protected readonly colors = { Active: 'success', Inactive: 'danger' } as const;
}
