/*
 * Fills the banner for a captured land, which travels as the request's UserData. The colours come
 * from KyBattleGuiCutInManagerStageLandCapture by the player's side, the letter from the land's
 * index, and the message depends on whether the player is a friend.
 */
namespace Vandrix;

/// <summary>The banner of a captured land.</summary>
public sealed class KyBattleGuiCutInStageLandCapture : KyBattleGuiCutInBase
{
    public TextLabel m_txtStageLandName = null!, m_txtInfomation = null!;
    public Image m_imgShadow = null!, m_imgNameWindow = null!;

    public void Play(KyBattlePlayer? player, KyStageLand? land)
    {
        // Without a land there is nothing to name, so no request is made.
        if (land != null) Play(player, HeroCutInType.Normal, land);
    }

    protected override void _onPlay(CRequest request)
    {
        if (request.UserData is not KyStageLand land) return;
        KyBattlePlayer player = request.BattlePlayerLink;
        m_imgShadow.Color = KyBattleGuiCutInManagerStageLandCapture.GetColorShadow(player);
        m_imgNameWindow.Color = KyBattleGuiCutInManagerStageLandCapture.GetColorNameWindow(player);
        string letter = KyBattleUtility.GetLandName(KyBattleUtility.GetLandIndexId(land));
        m_txtStageLandName.Text = $"{KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_PORTAL_KEY)}[{letter}]";
        m_txtInfomation.Text =
            KyMasterDataText.GetText(player.IsFriend() ? TEXT_ID_BATTLE.TX_BATTLE_UI_BASE_GET : TEXT_ID_BATTLE.TX_BATTLE_UI_BASE_FALL);
    }
}
