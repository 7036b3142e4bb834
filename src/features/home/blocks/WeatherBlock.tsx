import { t } from '#/i18n/t';
import { formatTemp, resolveTempUnit } from '#/i18n/temperature';
import { SKY_ICONS, skyOf, skyTip } from '#/rules/home/sky';
import { useApp } from '#/state/app';
import { InColumn } from '#/ui/screen/Screen';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Sources } from '#/ui/text/Sources';
import { askForWeather, useLocalWeather } from '../outside';
import { Block, type BlockProps } from './Block';

/** The weather and advice for it. The app only asks for the location when the user taps here. */
export function WeatherBlock({ visit }: BlockProps) {
  const { env, canAsk, hasFailed } = useLocalWeather(visit);
  const unit = resolveTempUnit(useApp().personalization.tempUnit);
  if (!env && !canAsk && !hasFailed) return null;
  return (
    <Block id="weather">
      <Panel plain>
        {env ? (
          <Thing
            icon={SKY_ICONS[skyOf(env.weather?.condition ?? '')]}
            title={env.weather?.condition || t('home.weather.ask')}
            note={skyTip(env)}
            trailing={
              env.weather && <BigNumber size="numeric">{formatTemp(env.weather.tempC, unit)}</BigNumber>
            }
          />
        ) : (
          <Thing
            icon="partly-sunny"
            title={t('home.weather.ask')}
            note={t(hasFailed ? 'home.weather.failed' : 'home.weather.askHint')}
            onPress={askForWeather}
          />
        )}
      </Panel>
      <InColumn>
        <Sources of={[env?.source]} />
      </InColumn>
    </Block>
  );
}
