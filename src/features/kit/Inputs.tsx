import { type ReactNode, useState } from 'react';
import { Animated, View } from 'react-native';
import { fewLine } from '#/i18n/countryLines';
import { isEN } from '#/i18n/language';
import { pick } from '#/i18n/pick';
import { showOptionSheet } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { darker } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { BottomSheet } from '#/ui/BottomSheet';
import { CelebrationOverlay } from '#/ui/CelebrationOverlay';
import {
  ChipRow,
  ChoiceChip,
  ChoiceOption,
  MultiOption,
  NumberAnswer,
  RankChoice,
  ScaleChoice,
} from '#/ui/choices';
import { DateTimeField } from '#/ui/DateTimeField';
import { DecimalField } from '#/ui/DecimalField';
import { DisplayStat } from '#/ui/DisplayStat';
import { FabButton } from '#/ui/FabButton';
import { Heading } from '#/ui/Heading';
import { MiniTest } from '#/ui/MiniTest';
import { ModuleGrid } from '#/ui/ModuleGrid';
import { useAnimatedValue } from '#/ui/motion';
import { NoticeCard } from '#/ui/NoticeCard';
import { PageSheet } from '#/ui/PageSheet';
import { Pill } from '#/ui/Pill';
import { PrimaryButton } from '#/ui/PrimaryButton';
import { QuickAction } from '#/ui/QuickAction';
import { SearchBar } from '#/ui/SearchBar';
import { TextField } from '#/ui/TextField';
import { TimeWheelSheet } from '#/ui/TimeWheelSheet';
import { TopBar } from '#/ui/TopBar';
import { useColors } from '#/ui/theme';
import { Wizard } from '#/ui/Wizard';
import { Words } from '#/ui/Words';

// Everything that is typed, chosen or answered, and everything that rises over a screen.

const Row = ({ children }: { children: ReactNode }) => (
  <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm }}>
    {children}
  </View>
);

function Pills() {
  const { primary } = useColors();
  const [chosen, choose] = useState(true);
  return (
    <>
      <Heading note={pick('Elegida y en reposo.', 'Chosen and at rest.')}>
        {pick('Etiquetas', 'Pills')}
      </Heading>
      <Row>
        <Pill label="Normal" />
        <Pill label={pick('Con color', 'Tinted')} icon="leaf" tone="tinted" tint={primary} />
        <Pill label={pick('Marca', 'Brand')} tone="brand" />
        <Pill label={pick('Degradado', 'Gradient')} tone="gradient" />
        <Pill label={pick('Logrado', 'Done')} icon="checkmark" tone="success" />
        <Pill label={pick('Justo', 'Tight')} tone="warning" />
        <Pill label={pick('Tarde', 'Late')} icon="alert-circle" tone="danger" />
        <Pill label={pick('Elegida', 'Chosen')} selected={chosen} onPress={() => choose(!chosen)} />
        <Pill
          label={pick('Con color', 'Tinted')}
          icon="leaf"
          tone="tinted"
          tint={primary}
          selected={chosen}
          onPress={() => choose(!chosen)}
        />
        <Pill label={pick('Chica', 'Small')} size="sm" />
        <Pill label={pick('Grande', 'Large')} icon="flash" size="lg" tone="tinted" tint={primary} />
      </Row>
    </>
  );
}

function Figures() {
  return (
    <>
      <Heading>{pick('Cifras', 'Figures')}</Heading>
      <View style={{ flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16 }}>
        <DisplayStat
          value={23}
          unit={pick('días', 'days')}
          label={pick('Racha', 'Streak')}
          size="giga"
          trend={{ direction: 'up', delta: '+4', label: pick('esta semana', 'this week') }}
        />
        <DisplayStat
          value={63.4}
          unit="kg"
          label={pick('Peso', 'Weight')}
          trend={{ direction: 'down', delta: '−0.6' }}
        />
        <DisplayStat value={7.5} unit="h" label={pick('Sueño', 'Sleep')} size="lg" trend={{ delta: 0 }} />
      </View>
    </>
  );
}

function Shortcuts() {
  const { modules } = useColors();
  const stops = ({ fill }: { fill: string }) => [fill, darker(fill, 0.14)];
  return (
    <>
      <Heading>{pick('Botón flotante, búsqueda, accesos', 'Floating button, search, shortcuts')}</Heading>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 16 }}>
        <FabButton style={{ marginTop: 24 }} onPress={() => showToast(pick('Algo nuevo', 'Something new'))} />
        <View style={{ flex: 1, gap: 8 }}>
          <SearchBar onPress={() => showToast(pick('Aquí se abre la búsqueda', 'The search opens here'))} />
          <SearchBar value={pick('ayuno', 'fasting')} rightLabel="3" />
        </View>
      </View>
      <View style={{ flexDirection: 'row', gap: 8 }}>
        <QuickAction icon="camera" label={pick('Foto', 'Photo')} gradient={stops(modules.meals)} />
        <QuickAction icon="wallet" label={pick('Gasto', 'Expense')} gradient={stops(modules.economy)} />
        <QuickAction icon="water" label={pick('Agua', 'Water')} gradient={stops(modules.cleaning)} />
        <QuickAction icon="🌙" label={pick('Sueño', 'Sleep')} gradient={stops(modules.sleep)} />
      </View>
      <ModuleGrid
        items={[
          {
            route: 'a',
            title: pick('Comidas', 'Meals'),
            desc: '2 / 3',
            icon: 'restaurant',
            ...modules.meals,
          },
          { route: 'b', title: pick('Estudio', 'Study'), icon: 'book', ...modules.school },
          {
            route: 'c',
            title: pick('Entreno', 'Training'),
            desc: '45 min',
            icon: 'barbell',
            ...modules.exercise,
          },
        ].map((tile) => ({ ...tile, from: tile.fill, to: darker(tile.fill, 0.14) }))}
      />
    </>
  );
}

const IN_PLACE = { position: 'relative', left: 0, right: 0, bottom: 0 } as const;

function Notices() {
  const motion = { opacity: useAnimatedValue(1), translateY: useAnimatedValue(0) };
  return (
    <>
      <Heading>{pick('Avisos', 'Notes')}</Heading>
      <NoticeCard icon="checkmark-circle" color="#1D9E75" layer={0} motion={motion} style={IN_PLACE}>
        <Words as="bodySmall">
          {pick('Pádel con Andrés, hoy a las 18:45.', 'Padel with Andrés, today at 18:45.')}
        </Words>
      </NoticeCard>
      <Row>
        {(['success', 'error', 'warn', 'info'] as const).map((tone) => (
          <PrimaryButton
            key={tone}
            size="sm"
            variant="secondary"
            title={tone}
            onPress={() =>
              showToast({
                tone,
                title: pick('Sin conexión', 'No connection'),
                message: pick('Lo guardé aquí; lo envío luego.', 'I kept it here; I will send it later.'),
              })
            }
          />
        ))}
      </Row>
    </>
  );
}

const askToDelete = () =>
  showOptionSheet({
    icon: 'trash-outline',
    title: pick('¿Borrar este viaje?', 'Delete this trip?'),
    message: pick(
      'Se van también sus 14 paradas. Las citas que ya agendaste se quedan.',
      'Its 14 stops go with it. The events you already planned stay.',
    ),
    options: [
      {
        label: pick('Borrar el viaje', 'Delete the trip'),
        icon: 'trash',
        tone: 'destructive',
        onPress: () => showToast({ tone: 'success', message: pick('Viaje borrado', 'Trip deleted') }),
      },
      { label: pick('Mejor archivarlo', 'Archive it instead'), icon: 'archive', onPress: askToDelete },
      { label: pick('Conservar', 'Keep it'), icon: 'calendar', tone: 'primary' },
      { label: pick('Apagada', 'Off'), disabled: true },
    ],
    onCancel: () => showToast(pick('Nada cambió', 'Nothing changed')),
  });

function Moments() {
  const [at, setAt] = useState<Date>();
  const [time, setTime] = useState({ hour: 7, minute: 30 });
  const [picks, setPicks] = useState(false);
  return (
    <>
      <Heading>{pick('Fecha y hora', 'Date and time')}</Heading>
      <DateTimeField value={at} onChange={setAt} />
      <PrimaryButton
        variant="secondary"
        title={pick('Hora de dormir', 'Bedtime')}
        onPress={() => setPicks(true)}
      />
      <TimeWheelSheet
        visible={picks}
        value={time}
        title={pick('Hora de dormir', 'Bedtime')}
        onClose={() => setPicks(false)}
        onConfirm={(next) => {
          setTime(next);
          setPicks(false);
        }}
      />
    </>
  );
}

const ranking = () => [
  { key: 'sleep', label: pick('Sueño', 'Sleep'), icon: 'moon-outline' },
  { key: 'food', label: pick('Comida', 'Food'), icon: 'restaurant-outline' },
  { key: 'money', label: pick('Dinero', 'Money'), icon: 'wallet-outline' },
];

function Answers() {
  const [one, setOne] = useState(0);
  const [many, setMany] = useState([0]);
  const [order, setOrder] = useState(ranking);
  const [scale, setScale] = useState(4);
  const [weight, setWeight] = useState<string | number>(70);
  const toggle = (at: number) =>
    setMany(many.includes(at) ? many.filter((other) => other !== at) : [...many, at]);
  return (
    <>
      <Heading>{pick('Respuestas', 'Answers')}</Heading>
      {ranking().map(({ key, ...option }, at) => (
        <ChoiceOption key={key} {...option} selected={one === at} onPress={() => setOne(at)} />
      ))}
      {ranking().map(({ key, ...option }, at) => (
        <MultiOption key={key} {...option} selected={many.includes(at)} onPress={() => toggle(at)} />
      ))}
      <ChipRow>
        {ranking().map(({ key, label }, at) => (
          <ChoiceChip key={key} label={label} selected={many.includes(at)} onPress={() => toggle(at)} />
        ))}
      </ChipRow>
      <RankChoice items={order} itemOf={(item) => item} onChange={setOrder} />
      <ScaleChoice value={scale} onChange={setScale} />
      <NumberAnswer
        label={pick('Peso', 'Weight')}
        value={weight}
        onChange={setWeight}
        suffix="kg"
        presets={[60, 70, 80]}
      />
    </>
  );
}

function Fields() {
  const [text, setText] = useState('');
  const [amount, setAmount] = useState<number | null>(0);
  return (
    <>
      <Heading>{pick('Campos', 'Fields')}</Heading>
      <TextField label={pick('Nombre', 'Name')} value={text} onChangeText={setText} />
      <DecimalField
        accessibilityLabel={pick('Peso', 'Weight')}
        suffix="kg"
        value={amount}
        onChange={setAmount}
        error={amount ? null : pick('Escribe un peso mayor que cero.', 'Type a weight above zero.')}
      />
      <TextField
        multiline
        accessibilityLabel={pick('Nota', 'Note')}
        placeholder={pick('Cuéntame con tus palabras…', 'Tell me in your own words…')}
        value={text}
        onChangeText={setText}
      />
    </>
  );
}

type Opened = 'sheet' | 'page' | 'questions' | 'wizard' | 'praise' | null;

function Sheets() {
  const [open, setOpen] = useState<Opened>(null);
  const [weight, setWeight] = useState<number | null>(null);
  const close = () => setOpen(null);
  const opener = (what: Opened, title: string) => (
    <PrimaryButton size="sm" variant="secondary" title={title} onPress={() => setOpen(what)} />
  );
  return (
    <>
      <Heading>{pick('Hojas', 'Sheets')}</Heading>
      <Row>
        <PrimaryButton
          size="sm"
          variant="secondary"
          title={pick('Opciones', 'Options')}
          onPress={askToDelete}
        />
        {opener('sheet', pick('Hoja', 'Sheet'))}
        {opener('page', pick('Página', 'Page'))}
        {opener('questions', pick('Preguntas', 'Questions'))}
        {opener('wizard', pick('Asistente', 'Wizard'))}
        {opener('praise', pick('Celebración', 'Celebration'))}
      </Row>
      <BottomSheet
        visible={open === 'sheet'}
        onClose={close}
        title={pick('Tu peso de hoy', 'Your weight today')}
      >
        <DecimalField
          autoFocus
          accessibilityLabel={pick('Peso', 'Weight')}
          suffix="kg"
          value={weight}
          onChange={setWeight}
        />
        <PrimaryButton
          size="lg"
          fullWidth
          title={pick('Guardar', 'Save')}
          style={{ marginTop: 16 }}
          onPress={() => {
            if (!weight)
              return showToast({ tone: 'warn', message: pick('Escribe tu peso.', 'Type your weight.') });
            showToast({ tone: 'success', message: `${weight} kg` });
            close();
          }}
        />
      </BottomSheet>
      <PageSheet
        visible={open === 'page'}
        onClose={close}
        title={pick('Nuevo viaje', 'New trip')}
        footer={<PrimaryButton size="lg" title={pick('Guardar', 'Save')} onPress={close} />}
      >
        <Fields />
        <Moments />
      </PageSheet>
      <PageSheet visible={open === 'questions'} onClose={close} bare>
        <MiniTest
          title={pick('Tus hábitos', 'Your habits')}
          onCancel={close}
          onComplete={(answers) => {
            showToast(JSON.stringify(answers));
            close();
          }}
          questions={[
            {
              id: 'first',
              type: 'single',
              q: pick('¿Qué va primero?', 'What comes first?'),
              options: ranking().map(({ key, ...option }) => ({ value: key, ...option })),
            },
            { id: 'order', type: 'rank', q: pick('Ponlo en orden', 'Put it in order'), initial: ranking() },
            {
              id: 'energy',
              type: 'scale',
              q: pick('¿Cuánta energía tienes?', 'How much energy do you have?'),
            },
            { id: 'weight', type: 'number', q: pick('¿Cuánto pesas?', 'What do you weigh?'), suffix: 'kg' },
            { id: 'more', type: 'text', q: pick('¿Algo más?', 'Anything else?'), optional: true },
          ]}
        />
      </PageSheet>
      <PageSheet visible={open === 'wizard'} onClose={close} bare>
        <Wizard
          onCancel={close}
          onSubmit={close}
          wizard={{
            accent: 'meals',
            steps: [
              {
                id: 'wishes',
                type: 'multiSelect',
                question: pick(
                  '¿Qué quieres que TOLVEX haga por ti?',
                  'What do you want TOLVEX to do for you?',
                ),
                hint: pick('Marca las que quieras.', 'Tick as many as you like.'),
                options: ranking().map(({ key, ...option }) => ({ id: key, ...option })),
              },
              { id: 'more', type: 'text', question: pick('¿Qué más?', 'What else?'), optional: true },
            ],
          }}
        />
      </PageSheet>
      <CelebrationOverlay
        visible={open === 'praise'}
        onClose={close}
        emoji="🏆"
        title={pick('Dieciséis horas', 'Sixteen hours')}
        details={[
          pick('Tu tercer ayuno más largo', 'Your third longest fast'),
          pick('4 días seguidos', '4 days in a row'),
        ]}
        message={fewLine({
          en: isEN(),
          activityEs: 'completan un ayuno así',
          activityEn: 'finish a fast like this',
        })}
      />
    </>
  );
}

function Bars() {
  const scrollY = useAnimatedValue(0);
  return (
    <>
      <Heading>{pick('Barra que se pliega', 'Folding bar')}</Heading>
      <View style={{ height: 220, overflow: 'hidden' }}>
        <TopBar
          title={pick('Notas', 'Notes')}
          subtitle={pick('Doce ideas sueltas', 'Twelve loose ideas')}
          scrollY={scrollY}
        />
        <Animated.ScrollView
          nestedScrollEnabled
          onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
            useNativeDriver: false,
          })}
          scrollEventThrottle={16}
        >
          <View style={{ height: 500 }} />
        </Animated.ScrollView>
      </View>
    </>
  );
}

export function Inputs() {
  return (
    <>
      <Pills />
      <Figures />
      <Shortcuts />
      <Notices />
      <Moments />
      <Answers />
      <Fields />
      <Sheets />
      <Bars />
    </>
  );
}
