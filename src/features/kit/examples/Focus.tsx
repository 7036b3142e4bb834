/*
 * Shows a full-screen timer with a sun arc above the time and three buttons below. One paused flag
 * feeds both the arc and the main button, so the two cannot disagree. The time, the share of the
 * arc and the texts are constants that pausing leaves as they are.
 */
import { useState } from 'react';
import { pick } from '#/i18n/pick';
import { useWayBack } from '#/ui/buttons/BackButton';
import { Stage, StageControls } from '#/ui/stage/Stage';
import { SunArc } from '#/ui/stage/SunArc';
import { Clock } from '#/ui/text/Clock';
import { Words } from '#/ui/text/Words';

/** A full-screen timer. */
export function Focus() {
  const [paused, setPaused] = useState(false);
  const leave = useWayBack();
  return (
    <Stage
      title={pick('Trabajo', 'Work')}
      subtitle={pick('Primer bloque de hoy', "Today's first block")}
      onLeave={leave}
      leaveIcon="chevron-down"
      sky={<SunArc share={0.78} dots={15} paused={paused} />}
      controls={
        <StageControls
          left={{ icon: 'stop', title: pick('Terminar', 'Finish'), onPress: () => {} }}
          main={{
            icon: paused ? 'play' : 'pause',
            title: paused ? pick('Seguir', 'Go on') : pick('Pausar', 'Pause'),
            // The button names what a press will do, not the present state: while paused is true
            // it shows play.
            onPress: () => setPaused(!paused),
          }}
          right={{ icon: 'cafe', title: pick('Descansar', 'Rest'), onPress: () => {} }}
        />
      }
    >
      <Clock size={88}>16:42</Clock>
      <Words as="bodyLarge" center>
        {pick('Al ponerse el sol, 33 min de descanso.', 'At sunset, 33 min of rest.')}
      </Words>
    </Stage>
  );
}
