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
        if (!isWanted) m_secondsLeft = 0;

        // The stars of a new level take its place for a moment.
        bool isShown = m_secondsLeft > 0 && !KyBattleGuiLevelUpManager.IsTelling;
        if (isShown) m_secondsLeft -= Time.UnscaledDelta;
        m_group.Alpha = Maths.MoveTowards(m_group.Alpha, isShown ? 1 : 0, Time.UnscaledDelta / FadeSeconds);
    }
}
