/*
 * Shows three reminders as on or off and flips one of them at each tap. No copy of the state is
 * held here: Switch writes to KyLocalNotification, and Show reads all three values back from
 * there.
 */
namespace Vandrix;

/// <summary>Which reminders the device gives. Each change is saved at once.</summary>
public sealed class KyConfigMenuContentLocalNotification : KyConfigMenuContentBase
{
    public TextLabel m_TextTimeReward = null!, m_TextFreeCardGacha = null!, m_TextCompetition = null!;

    public void OnButtonTimeReward() => Switch(KyLocalNotification.Type.TimeReward);

    public void OnButtonFreeCardGacha() => Switch(KyLocalNotification.Type.FreeCardGacha);

    public void OnButtonCompetition() => Switch(KyLocalNotification.Type.Competition);

    /// <summary>
    /// Show may run twice, the second time when the on and off words have been loaded.
    /// </summary>
    protected override void _onStart() => ConfigRows.ShowAtStart(this, Show);

    private void Switch(KyLocalNotification.Type type)
    {
        KyLocalNotification.SetEnable(type, !KyLocalNotification.IsEnable(type));
        Show();
    }

    private void Show()
    {
        ConfigRows.ShowFlag(m_TextTimeReward, KyLocalNotification.IsEnable(KyLocalNotification.Type.TimeReward));
        ConfigRows.ShowFlag(m_TextFreeCardGacha, KyLocalNotification.IsEnable(KyLocalNotification.Type.FreeCardGacha));
        ConfigRows.ShowFlag(m_TextCompetition, KyLocalNotification.IsEnable(KyLocalNotification.Type.Competition));
    }
}
