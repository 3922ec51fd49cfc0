/*
 * Shows whether the player is a guest and lets a guest link the account. OpenMapping starts the
 * linking and OnMapped receives its outcome. Both the start and the outcome go through ShowState,
 * so text and button always follow the same login check.
 */
namespace Vandrix;

/// <summary>Tells whether the account is linked, and links a guest's.</summary>
public sealed class KyConfigMenuContentAccountLink : YbComponent
{
    public TextLabel m_txtValue = null!;
    public SceneObject m_NormalLinkButton = null!;
    public KyConfigMenuContentAchievement? achievement;

    /// <summary>For menus with a row for each provider; this one's has none of them.</summary>
    public TextLabel? m_txtValueFacebook;
    public SceneObject? m_GameCenterIcon, m_GooglePlayIcon, m_FacebookLinkButton;

    /// <summary>For the button.</summary>
    public void OpenMapping() => KyLoginManager.MappingAccountAtSetting(OnMapped);

    protected override void _onStart()
    {
        ShowState();
        m_NormalLinkButton.SetActive(true);
        if (m_FacebookLinkButton != null) m_FacebookLinkButton.SetActive(false);
        if (m_GameCenterIcon != null) m_GameCenterIcon.SetActive(false);
    }

    private void OnMapped(EOrvMappingResult result, bool isSuccess, int errorCode)
    {
        // The answer can come after the menu has been destroyed, when its labels may no longer be
        // touched.
        if (this == null) return;
        ShowState();
        // Linking can change the login type, on which the visibility of the achievements entry
        // depends.
        if (isSuccess && achievement != null) achievement.Show();
        // Other unsuccessful results bring no dialog.
        if (!isSuccess && result == EOrvMappingResult.ERROR) KyIdpMappingGuiConfirmDialog.OpenIdpMappingFail(static () => { });
    }

    private void ShowState()
    {
        bool isGuest = KyOrvManager.IsGuestLogin();
        m_txtValue.Text = isGuest
            ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_REWARD_ROOT_LINK)
            : KyMasterDataText.GetText(TEXT_ID_COMMON.TX_HOME_MENU_FINISH_LINK);
        // A linked account still sees the button but cannot press it.
        m_NormalLinkButton.GetComponent<Button>()!.Interactable = isGuest;
    }
}
