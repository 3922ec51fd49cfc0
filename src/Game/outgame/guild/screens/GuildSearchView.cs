/*
 * Shows recommended guilds on entry and swaps them for search results, with one of the two lists
 * active at a time. BeforeDisplay loads the icons, then requests the recommendations; Search sends
 * the typed text and ShowFound fills the other list. On return from another screen both lists are
 * brought up to date from local data, without a new request. Show switches the lists and hides the
 * no-recommendation note, which comes back if the server recommends none.
 */
using Main.Common;
using message;
using Network.WebSocket;
using System.Reactive.Linq;
using structure;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Community.UserGuild;

/// <summary>Guilds to join: first those that are recommended, then what a search has found.</summary>
public sealed class GuildSearchView : MainContentView
{
    public Util.CorrectedInputField m_inputSearch = null!;
    public Button m_btnSearch = null!;
    public GuildNoButtonList m_resultList = null!, m_recommendList = null!;
    public SceneObject m_goNoRecommendation = null!;

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Show(m_recommendList);
        m_inputSearch.InputField.Text = "";
        m_inputSearch.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.GUILD_INPUT_ITEM_LENGTH).param1;
        return CacheData.ObservableMasterData.Load<KyMasterDataExItemGuildIcon>()
            .SelectMany(static _ => ObservableSocket.Request(new ReqGetRecommendGuild()))
            .Do(answer =>
            {
                m_recommendList.SetData(ItemsOf(answer.guildList));
                m_recommendList.ScrollTo(0);
                m_goNoRecommendation.SetActive(answer.guildList.Count == 0);
            })
            .Select(static _ => true)
            .Catch((Exception e) =>
            {
                // A failed load or request ends in a dialog and a false result, in place of an
                // error passed to the caller.
                OutgameDialogManager.Instance.ShowInfomationDialog(e, null);
                return Observable.Return(false);
            });
    }

    /// <summary>The player may have joined a guild, asked for one, or heard that one is gone.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        foreach (GuildNoButtonList list in (GuildNoButtonList[])[m_resultList, m_recommendList])
        {
            List<GuildNoButtonItem> items =
                [.. list.DataSource.Where(static item => !MainViewArgs.Instance.DissolvedGuildId.Contains(item.GuildInfo!.guildId))];
            // A guild that is now in OwnGuilds replaces the item's instance, so the item carries
            // the player's present standing; others keep the guild they had.
            foreach (GuildNoButtonItem item in items)
                item.GuildInfo = GuildUtility.OwnGuilds.Find(own => own.guildId == item.GuildInfo!.guildId) ?? item.GuildInfo;
            list.SetData(items);
        }
    }

    protected override void StartStep()
    {
        base.StartStep();
        m_btnSearch.OnClickUnique(_ => Search()).BindTo(this);
    }

    private static List<GuildNoButtonItem> ItemsOf(List<Guild> guilds) =>
        guilds.ConvertAll(static guild => new GuildNoButtonItem(guild, EGuildNoButtonComponentType.Search));

    private void Search() => ObservableSocket.Request(new ReqSearchGuild { searchStr = m_inputSearch.Text })
        .HoldTaps()
        .Subscribe(ShowFound, static e => OutgameDialogManager.Instance.ShowInfomationDialog(e, null))
        .BindTo(this);

    private void ShowFound(ResSearchGuild answer)
    {
        // The result list is made active before it is filled and stays so when nothing was found:
        // an empty answer leaves an empty list, not the recommendations.
        Show(m_resultList);
        m_resultList.SetData(ItemsOf(answer.guildList));
        m_resultList.ScrollTo(0);
        if (answer.guildList.Count == 0)
            MainUtility.Tell(TX_GUILD_SEARCH_ERR_NOT_FOUND_TITLE, TX_GUILD_SEARCH_ERR_NOT_FOUND_MSG);
    }

    private void Show(GuildNoButtonList list)
    {
        // The lists are compared by reference: for m_resultList this gives true here and false
        // below.
        m_resultList.SceneObject.SetActive(list == m_resultList);
        m_recommendList.SceneObject.SetActive(list == m_recommendList);
        m_goNoRecommendation.SetActive(false);
    }
}
