namespace Vandrix;

/// <summary>What every scene has, wherever it stands in it.</summary>
public static class App
{
    /// <summary>The camera that shows the game now.</summary>
    public static Camera? MainCamera
    {
        get
        {
            Camera? game = GameSceneMainCamera;
            if (game != null) return game;
            Camera? main = MainSceneMainCamera;
            return main == null ? Camera.Main : main;
        }
    }

    /// <summary>None outside battles.</summary>
    public static Camera? GameSceneMainCamera
    {
        get
        {
            KyCameraManager? cameras = KyBattleController.IsValid ? KyBattleController.Instance.m_CameraManager : null;
            return cameras == null || cameras.m_PlayerCamera == null ? null : cameras.m_PlayerCamera.m_Camera;
        }
    }

    /// <summary>None outside the home scene.</summary>
    public static Camera? MainSceneMainCamera => Main.MainControl.IsValid ? Main.MainControl.Instance.mainCamera : null;

    /// <summary>Keys that repeat while they are held.</summary>
    public static class Input
    {
        private const float RepeatInitialWaitSec = 0.5f, RepeatWaitSec = 0.083f;
        private static Key m_RepeatKey = Key.None;
        private static float m_RepeatTimeSpan;

        /// <summary>Asked once a frame: true when the key goes down, and again and again while it is held.</summary>
        public static bool GetKeyRepeat(Key key)
        {
            if (!Engine.Input.IsHeld(key)) return false;
            if (key != m_RepeatKey)
            {
                if (Engine.Input.IsHeld(m_RepeatKey)) return false;
                m_RepeatKey = key;
            }
            else if (!Engine.Input.WasPressed(key))
            {
                m_RepeatTimeSpan -= Time.Delta;
                if (m_RepeatTimeSpan > 0) return false;
                m_RepeatTimeSpan = RepeatWaitSec;
                return true;
            }
            m_RepeatTimeSpan = RepeatInitialWaitSec;
            return true;
        }
    }
}
