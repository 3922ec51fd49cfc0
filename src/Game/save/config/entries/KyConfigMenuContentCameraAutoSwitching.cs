/*
 * Steps through the camera's choices at each press and shows the current one; where spectating is
 * restricted, it turns the switching off and hides itself.
 */
namespace Vandrix;

/// <summary>Among whom the spectator's camera switches by itself.</summary>
public sealed class KyConfigMenuContentCameraAutoSwitching : ConfigValueEntry
{
    /// <summary>Not at all, among all players, or among those of one team.</summary>
    public enum EType { OFF, ON, BLUE, RED, TYPE_NUM }

    public void OnSwitch()
    {
        // TYPE_NUM is the count, not a choice: after RED, (3 + 1) % 4 leads back to OFF.
        KyConfigParam.CameraAutoSwitching = (KyConfigParam.CameraAutoSwitching + 1) % (int)EType.TYPE_NUM;
        Show();
    }

    protected override void _onStart()
    {
        if (KyGameStatus.IsValid && KyGameStatus.IsRestrictionSpetate())
        {
            // Changes the setting itself, so the next Save writes OFF too.
            KyConfigParam.CameraAutoSwitching = (int)EType.OFF;
            SceneObject.SetActive(false);
        }
        base._onStart();
    }

    protected override void Show() => m_txtValue.Text = ConfigRows.Text((EType)KyConfigParam.CameraAutoSwitching switch
    {
        EType.ON => TEXT_ID_COMMON.TX_COMMON_MENU_ON_EN,
        EType.BLUE => TEXT_ID_COMMON.TX_COMMON_MENU_BLUE_EN,
        EType.RED => TEXT_ID_COMMON.TX_COMMON_MENU_RED_EN,
        _ => TEXT_ID_COMMON.TX_COMMON_MENU_OFF_EN,
    });
}
