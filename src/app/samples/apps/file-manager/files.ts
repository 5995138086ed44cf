/**
 * Holds the fixed content of the file manager page as plain arrays of places, kinds, folders,
 * files and videos. Small helpers turn short names into picture paths while the module loads, so
 * each helper has to stand above the first array that calls it.
 */
export const PLACES = [
  { icon: 'folder', name: 'My Files' },
  { icon: 'cloud', name: 'Google Drive' },
  { icon: 'box', name: 'Dropbox' },
  { icon: 'share', name: 'Shared With Me' },
  { icon: 'file-text', name: 'Document' },
  { icon: 'clock', name: 'Recent' },
  { icon: 'star', name: 'Favourites' },
  { icon: 'archive', name: 'Archived' },
  { icon: 'trash', name: 'Deleted' },
  { icon: 'settings', name: 'Settings' },
];

/**
 * Expects the bare name without an ending: 'pdf-02' gives assets/img/icons/pdf-02.svg.
 */
const picture = (name: string) => `assets/img/icons/${name}.svg`;

export const KINDS = [
  { name: 'Folders', count: '300 Files', picture: picture('folder') },
  { name: 'PDF', count: '50 Files', picture: picture('pdf-02') },
  { name: 'Images', count: '240 Files', picture: picture('image') },
  { name: 'Videos', count: '30 Files', picture: picture('video') },
  { name: 'Audios', count: '100 Files', picture: picture('audio') },
];

/**
 * Takes any number of avatar numbers and keeps their order; '02' and '05' give two paths ending in
 * avatar-02.jpg and avatar-05.jpg. Called with none, it gives an empty array.
 */
const members = (...numbers: string[]) =>
  numbers.map((number) => `assets/img/profiles/avatar-${number}.jpg`);

/**
 * The memberText is written by hand and not derived from members, so adding a picture means
 * changing the text as well.
 */
export const FOLDERS = [
  {
    name: 'Project Details',
    label: 'Project plan',
    size: '27 MB',
    files: '208 Files',
    members: members('02', '05'),
    memberText: '2 Members',
  },
  {
    name: 'Website Backup',
    label: 'Important',
    size: '600 MB',
    files: '48 Files',
    members: members('08', '11', '14', '15'),
    memberText: '4 Members',
  },
  {
    name: 'Number_Proj Photos',
    label: 'Project plan',
    size: '150 MB',
    files: '208 Files',
    members: members('03', '06', '09'),
    memberText: '+ 3 Members',
  },
];

export const FILES = [
  { name: 'hsa.pdf', picture: picture('pdf-02'), edited: 'Last edited 14 Jul', size: '150 MB' },
  { name: 'Haird.pdf', picture: picture('pdf-02'), edited: 'Last edited 15 Jul', size: '200 MB' },
  { name: 'Estimation.xls', picture: picture('xls'), edited: 'Last edited 16 Jul', size: '500 KB' },
];

/**
 * Takes a plain number and adds no zero: 1 gives video1.jpg.
 */
const poster = (number: number) => `assets/img/file-manager/video${number}.jpg`;

export const VIDEOS = [
  { name: 'Demo_dw', poster: poster(1), edited: 'Last edited 14 Jul', size: '150 MB' },
  { name: 'Android_bike.mp4', poster: poster(2), edited: 'Last edited 15 Jul', size: '50 MB' },
  { name: 'Demoparticles.mp4', poster: poster(3), edited: 'Last edited 16 Jul', size: '250 MB' },
];
