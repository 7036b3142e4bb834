import { useState } from 'react';
import { pick } from '#/i18n/pick';
import {
  ChipRow,
  ChoiceChip,
  ChoiceOption,
  MultiOption,
  NumberAnswer,
  RankChoice,
  ScaleChoice,
} from '#/ui/choices/choices';
import { Sample } from '../Sample';
import { Questionnaire, ranking } from './Questionnaire';

/** The controls for answering a question. */
export function Questions() {
  const [one, setOne] = useState(0);
  const [many, setMany] = useState([0]);
  const [order, setOrder] = useState(ranking);
  const [scale, setScale] = useState(4);
  const [weight, setWeight] = useState<string | number>(70);
  const toggle = (at: number) =>
    setMany(many.includes(at) ? many.filter((other) => other !== at) : [...many, at]);
  return (
    <>
      <Questionnaire />
      <Sample title={pick('Respuestas', 'Answers')}>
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
      </Sample>
    </>
  );
}
