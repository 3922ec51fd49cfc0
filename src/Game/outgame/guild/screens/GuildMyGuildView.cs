/*
 * Draws the player's guild list and routes the buttons to the screens for searching, founding,
 * leaving, ending and handing over a guild. BeforeDisplay loads texts, icons and the guild list
 * before the first drawing; coming back draws from the data at hand and reloads if it is old.
 * Every button but the search goes through Offer, which tests a condition, reloads the list if it
 * fails, and tests again before refusing. These reloads run through Reload and share one
 * subscription slot.
 */
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Community.UserGuild;

/// <summary>The player's places for guilds, and the ways to find, found, leave, end or hand over one.</summary>
public sealed class GuildMyGuildView : MainContentView
{
    public ScrollView m_scroll = null!;
    public Button m_btnSearch = null!, m_btnCreate = null!, m_btnLeave = null!, m_btnDissolve = null!, m_btnMigration = null!;
    public GuildNoButtonList m_guildList = null!;

    /// <summary>
    /// Assigning a new subscription disposes the one before, so a second tap or a return drops the
    /// earlier reload together with its follow-up.
    /// </summary>
    private readonly SerialDisposable m_reloading = new();

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.Load<KyMasterDataExItemGuildIcon>(),
            ObservableUserData.GetGuildList())
        .ThenShow(_ =>
        {
            ShowGuilds();
            m_scroll.VerticalNormalizedPosition = 1;
        });

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        ShowGuilds();
        if (ObservableUserData.IsGuildListOld()) Reload(static () => { });
    }

    protected override void DestructionStep() => m_reloading.Dispose();

    protected override void StartStep()
    {
        base.StartStep();
        GuildMenuManager menu = GuildMenuManager.Instance;
        m_btnSearch.Click.Add(menu.m_viewSearch.Show);
        Offer(m_btnCreate, static () => GuildUtility.HasRoomForGuild, () => menu.ShowCreate(true),
            TX_GUILD_MYGUILD_ERR_CREATE_TITLE, TX_GUILD_MYGUILD_ERR_CREATE_MSG);
        Offer(m_btnLeave, static () => GuildUtility.OwnGuilds.Exists(Guild_Extensions.CanLeave), menu.m_viewLeave.Show,
            TX_GUILD_MYGUILD_ERR_LEAVE_TITLE, TX_GUILD_MYGUILD_ERR_LEAVE_MSG);
        Offer(m_btnDissolve, static () => GuildUtility.OwnGuilds.Exists(Guild_Extensions.CanDissolve), menu.m_viewDissolve.Show,
            TX_GUILD_MYGUILD_ERR_DISSOLVE_TITLE, TX_GUILD_MYGUILD_ERR_DISSOLVE_MSG);
        Offer(m_btnMigration, static () => GuildUtility.OwnGuilds.Exists(Guild_Extensions.CanMigration), menu.m_viewMigration.Show,
            TX_GUILD_MYGUILD_ERR_MIGRATION_TITLE, TX_GUILD_MYGUILD_ERR_MIGRATION_MSG);
    }

    /// <summary>Others may have come or gone since the list was loaded: nothing is refused for what it says.</summary>
    private void Offer(Button button, Func<bool> isPossible, Action go, TEXT_ID_MAIN title, TEXT_ID_MAIN reason) =>
        button.Click.Add(() =>
        {
            // The condition is a function, not a value, because it has to be read again after the
            // reload. If it holds at first, go runs at once, without a request.
            if (isPossible()) go();
            else
                Reload(() =>
                {
                    if (isPossible()) go();
                    else MainUtility.Tell(title, reason);
                });
        });

    /// <param name="then">if the player is still here</param>
    private void Reload(Action then) => m_reloading.Disposable = ObservableUserData.GetGuildList().Subscribe(
        _ =>
        {
            // The answer may come after the player has moved on; no drawing, dialog or change of
            // screen may follow then.
            if (!IsVisible) return;
            ShowGuilds();
            then();
        },
        static _ => { });

    private void ShowGuilds() => m_guildList.SetData(GuildUtility.GetGuildNoButtonList(EGuildNoButtonComponentType.MyGuild));
}
