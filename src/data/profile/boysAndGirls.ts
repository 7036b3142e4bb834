import { wordsOf } from '#/core/text';

// Which of several children "my son" is, their names tell mostly. Left out is what both are called: Alex, Charlie, Noa.

const BOYS = new Set(
  `
  aaron adam adan aditya adrian agustin aidan aitor alan albert alexander alfie andrew anthony archie arthur asher
  axel bautista ben benjamin borja brandon caleb callum carlos charles christian christopher cian cillian cody colin connor
  conor dan daniel danny darragh david declan dexter diarmuid dylan edward eli elias elijah eric ethan evan ezra
  felipe felix finn frank freddie gabriel gael george german grayson hamza harrison harry harvey hector henry hudson hugh
  ian isa isaac ivan izan jack jackson jacob jaime jake james javier jaxon jayden jaylen jesus joaquin joel john jon jona
  jonah jordi jorge jose joseph josh joshua josiah josua juan jude julian kai kevin kian killian krishna leon levi lewis
  liam logan lorcan louis luca lucas luis luka luke manuel marc marcos mark martin mason matias matt matthew michael
  miguel mike miles moises moussa musa mustafa nathan nicholas nicolas nikola noah oisin oliver omar oscar owen
  patrick pau paul peter pol rafael ramon raul rayan reuben richard robert roman ronan ruben ryan samuel santi seamus
  sean sebas sebastian simon stephen steven surya teddy theodore thomas toby tom tomas tommy tony tyler unai vicente
  victor vincent will william wyatt xavi xavier yahya yusuf zach zachary zakaria zion
  `
    .trim()
    .split(/\s+/),
);

const GIRLS = new Set(
  `
  abigail abril aine aisling alice alison amber amelie amparo amy ane anne annie aoife arwen ashley astrid audrey
  autumn beatriz belen brooke caitlin carmen caroline catherine charlotte charo chloe claire cleo clodagh consuelo daisy
  deirdre destiny eilidh eleanor elise elizabeth ellen ellie elsie emily erin esther eve evelyn evie faith fiadh
  florence genesis grace gracie greer gwen hailey hannah hazel heather heidi holly hope ines ingrid irene iris isabel
  isabelle isobel isolde itziar ivy jade jane jasmine jennifer jess jocelyn josie joy judith julie june karen kate
  katie kayleigh kelly kylie lauren leire leonor lilly lily lisbeth lorraine lottie louise lourdes lucy luz mabel
  maddison madison maeve maisie margaret margo margot marie marisol mary matilde megan mercedes michelle miriam molly nancy
  naomi natalie niamh nicole nieves olive paige penelope penny phoebe pilar piper poppy rachel raquel rocio roisin
  rosalie rosario rose rosie ruby ruth sadie saoirse sarah scarlett sinead siobhan skye socorro sophie summer susan tess violet vivian
  willow wren yasmin zoe
  `
    .trim()
    .split(/\s+/),
);

const EITHER = new Set('andrea asa coco dakota elia flo jo juno micha misha nikita noa sasha'.split(' '));

/** Whether a child is a boy or a girl, by its name: null where that may be either. */
export function boyOrGirl(name: string): 'boy' | 'girl' | null {
  const [first = ''] = wordsOf(name);
  if (EITHER.has(first)) return null;
  if (BOYS.has(first)) return 'boy';
  if (GIRLS.has(first) || first.endsWith('a')) return 'girl';
  // "Mateo", but not "Yoko"
  return /[^k]o$/.test(first) ? 'boy' : null;
}
