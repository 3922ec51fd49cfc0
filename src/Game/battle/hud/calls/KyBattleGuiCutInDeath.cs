/*
 * Fills the death banner for one request: outline and name window get the colours that
 * KyBattleGuiCutInDeathManager holds for the player's side, and the text depends on whether the
 * player is a friend. The icon for a suspend penalty is asked for once, at the start.
 */
namespace Vandrix;

/// <summary>The banner of a hero that is down.</summary>
public sealed class KyBattleGuiCutInDeath : KyBattleGuiCutInBase
{
    public const string SuspendDeathIcon = "Icon/ui_icon_SuspendDeath";

    public TextLabel m_txtInfomation = null!;
    public KyUguiOutline[] m_imgOutlineList = [];
    public Image m_imgNameWindow = null!, m_imgSuspendPenaltyDeath = null!;

    /// <summary>The player was last knocked out for having left the game.</summary>
    public static bool IsSuspendDeath(KyBattlePlayer player) =>
        player.GetLastDeathRecord() is { m_deathReason: battle.DEATH_REASON.SUSPEND_PENALTY };

    protected override void _onStart() => KyBattleGuiResourceHolder.GetIcon(SuspendDeathIcon, m_imgSuspendPenaltyDeath.ShowSprite);

    protected override void _onPlay(CRequest request)
    {
        KyBattlePlayer player = request.BattlePlayerLink;
        foreach (KyUguiOutline outline in m_imgOutlineList) outline.EffectColor = KyBattleGuiCutInDeathManager.GetColorOutline(player);
        m_imgNameWindow.Color = KyBattleGuiCutInDeathManager.GetColorNameWindow(player);
        // The icon comes through a callback, so it is shown only once its sprite is there, and
        // only for this cause of death.
        m_imgSuspendPenaltyDeath.SceneObject.SetActive(m_imgSuspendPenaltyDeath.Sprite != null && IsSuspendDeath(player));
        m_txtInfomation.Text =
            KyMasterDataText.GetText(player.IsFriend() ? TEXT_ID_BATTLE.TX_BATTLE_UI_HERO_DOWN : TEXT_ID_BATTLE.TX_BATTLE_HERO_DEFEAT);
    }
}
