import { createContext, useContext, useMemo } from 'react';
import { useWindowDimensions } from 'react-native';
import { useIsLow } from '#/ui/screen/frame';

/**
 * The part of the window in which a stage draws its scene, and the height of the horizon. On a phone on its side it is
 * the left half, and text and controls stand beside it.
 */
export type Scene = { width: number; height: number; horizon: number; isBeside: boolean };

export const StageContext = createContext<Scene>({ width: 412, height: 915, horizon: 500, isBeside: false });
export const useStage = () => useContext(StageContext);

/** The horizon of a scene that stands beside its text. Nothing needs room below it. */
const BESIDE = 0.75;

/** `horizon` is its position as a share of the height. */
export function useScene(horizon: number): Scene {
  const { width, height } = useWindowDimensions();
  const isBeside = useIsLow() && width > height;
  return useMemo(
    () => ({
      width: isBeside ? Math.round(width / 2) : width,
      height,
      horizon: Math.round(height * (isBeside ? BESIDE : horizon)),
      isBeside,
    }),
    [width, height, horizon, isBeside],
  );
}
