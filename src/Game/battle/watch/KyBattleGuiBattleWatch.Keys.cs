/*
 * Turns key presses into the same actions as the buttons, changing cameras through the toggles so
 * that their handlers do the work.
 */
namespace Vandrix;

/// <summary>The watcher's keys, which also work while their buttons are hidden.</summary>
public sealed partial class KyBattleGuiBattleWatch
{
    private void ReadKeys()
    {
        if (KeyControls.IsCovered) return;
        if (Bindings.WasPressed(Command.WatchCamera)) TurnCamera();
        if (Bindings.WasPressed(Command.WatchInterface)) ToggleUI();
        if (Bindings.WasPressed(Command.WatchMap)) ToggleZoomMap();
        if (Bindings.WasPressed(Command.WatchSpeed) && KyBattleController.IsReplay()) ToggleSpeedControl();
        // The check comes first so that Back is taken only while the speed control is open.
        if (isSpeedControlEnabled && Bindings.Take(Command.Back)) ToggleSpeedControl();

        int way = WatchWidgets.SidewaysPress;
        if (way == 0) return;
        if (isSpeedControlEnabled) SpeedControlSlider.Value += way;
        else if (!m_toggleFreeCamera.IsOn) SelectNeighbour(way);
    }

    private void TurnCamera()
    {
        Toggle[] cameras = [m_toggleHeroCamera, m_toggleLiveCamera, m_toggleOverheadCamera, m_toggleFreeCamera];
        cameras = Array.FindAll(cameras, static toggle => toggle.SceneObject.ActiveSelf);
        // Wraps around the visible toggles: with the free camera hidden, overhead at 2 gives (2 +
        // 1) % 3 = 0, the hero's. If none is on, -1 + 1 also gives the first.
        cameras[(Array.FindIndex(cameras, static toggle => toggle.IsOn) + 1) % cameras.Length].IsOn = true;
    }
}
