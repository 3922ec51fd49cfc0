using Main.CacheData;
using Main.Common;
using Main.Community.UserGuild;

namespace Main.Community;

/// <summary>The ways to other players, to the own guild and to the game's pages. Its template says where most of them lead.</summary>
public sealed class CommunityPanel : MainContentView
{
    public Button m_ButtonFriendInvite = null!, m_ButtonFollow = null!, m_ButtonFollower = null!, m_ButtonBlock = null!;
    public Button m_ButtonUserSerach = null!, m_ButtonGuild = null!;
    public Button m_ButtonOfficialTwitter = null!, m_ButtonOfficialCommunity = null!, m_ButtonOfficialWiki = null!;

    /// <summary>In the system's browser.</summary>
    /// <param name="address">in which the web server's own may stand as in texts</param>
    public void OpenPage(string address) => WebView.OpenInBrowser(KyGameStatus.FillInWebViewUrl(address));

    protected override void StartStep()
    {
        m_ButtonOfficialTwitter.Click.Add(() => OpenPage(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_COMMUNITY_PAGE_NEWS_URL)));
        m_ButtonGuild.Click.Add(static () =>
        {
            if (GuildMenuManager.IsValid) GuildMenuManager.Instance.ShowMyGuild(true);
        });
        ObservableMasterData.Load<KyMasterDataAll>().Subscribe(_ => m_ButtonBlock.SceneObject.SetActive(
            (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ACCOUNT_BLOCK_PARAM).param6 == 1), static _ => { }).BindTo(this);
        base.StartStep();
    }
}
