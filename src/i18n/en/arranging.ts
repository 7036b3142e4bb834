export const arranging = {
  hint: 'Drag to reorder, tap the eye to show or hide.',
  auto: 'Auto-order by use',
  autoOn: 'What you use most rises on its own. Drag a card and your order takes over.',
  autoOff: 'Off: your order is the one you see. Turn it on to let it sort itself again.',
  manual:
    'Manual order on: your arrangement is what you will see. Auto-order is off until you switch it back on.',
  always: 'Always shown',
  pinned: 'Pinned: never moves',
  pin: 'Pin in place',
  unpin: 'Unpin',
  show: 'Show',
  hide: 'Hide',
};
