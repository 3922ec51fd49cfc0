namespace Vandrix;

/// <summary>
/// Tells the keys that no button shows: in the first seconds of a battle, and again when the player takes up another device.
/// The tutorial teaches them one by one instead.
/// </summary>
public sealed class KeyLegend : Component
{
    private const float Seconds = 12, FadeSeconds = 0.3f;

    public CanvasGroup m_group = null!;
    public TextLabel m_moveKeys = null!, m_lookKeys = null!;
    private InputDevice m_toldDevice = InputDevice.Touch;
    private float m_secondsLeft;

    protected override void FrameStep()
    {
        bool isWanted = KyBattleController.IsGameRunning && !KyBattleController.IsTutorial() && Input.Device != InputDevice.Touch;
        if (isWanted && Input.Device != m_toldDevice)
        {
            m_toldDevice = Input.Device;
            m_moveKeys.Text = Bindings.StickName;
            m_lookKeys.Text = Bindings.TurnName;
            m_secondsLeft = Seconds;
        }
        m_secondsLeft = isWanted ? m_secondsLeft - Time.UnscaledDelta : 0;
        m_group.Alpha = Math.Clamp(m_secondsLeft / FadeSeconds, 0, 1);
    }
}
