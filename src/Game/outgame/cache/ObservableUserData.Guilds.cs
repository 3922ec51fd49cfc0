using System.Reactive;
using System.Reactive.Linq;
using Main.Common;
using Main.Community.UserGuild;
using message;
using Network.WebSocket;
using structure;

namespace Main.CacheData;

// The player's guilds. Their list is part of the player's record.
public static partial class ObservableUserData
{
    private const int GuildFreshSeconds = 300;

    /// <summary>A page that comes to the front again after longer than this looks what others have done.</summary>
    private const int GuildPageSeconds = 10;

    /// <summary>When the details of the joined guilds were loaded, by their ids.</summary>
    private static readonly Dictionary<int, DateTime> guildInfoLastUpdates = [];
    private static DateTime guildListLastUpdate;

    /// <summary>An error is shown, and passed on when the player has read it.</summary>
    public static IObservable<Unit> GetGuildList() => LoadOnDemand
        .Ask(static () => ObservableSocket.Request(new ReqGetGuildList()), static answer =>
        {
            Replace(User!.guildList, answer.guildList);
            guildListLastUpdate = ServerDateTime.Now();
            GuildUtility.SortMyGuildList();
        })
        .Catch<Unit, Exception>(ShowAndPassOn<Unit>)
        .Unstoppable();

    /// <summary>Brings the record up to date. For one of the player's guilds it gives the record that is in their list.</summary>
    public static IObservable<Guild> GetGuildInfo(Guild aTargetGuild) => Observable
        .Defer(() => ObservableSocket.Request(new ReqGetGuildInfo { guildId = aTargetGuild.guildId }))
        .Catch<ResGetGuildInfo, Exception>(error =>
        {
            if ((error as ResultException)?.Result() == packet.Result.ERROR_GUILD_DISSOLVED)
                MainViewArgs.Instance.DissolvedGuildId.Add(aTargetGuild.guildId);
            return ShowAndPassOn<ResGetGuildInfo>(error);
        })
        .SelectMany(answer => TakeGuildInfo(aTargetGuild, answer.guildInfo!))
        .Unstoppable();

    public static bool IsNeedToReloadGuildInfo(Guild? aTargetGuild) => IsOlder(aTargetGuild, GuildFreshSeconds);

    /// <summary>What a page shows of the guild may have changed since it was last in front.</summary>
    internal static bool IsGuildPageOld(Guild guild) => IsOlder(guild, GuildPageSeconds);

    /// <summary>The same for the list of the player's guilds.</summary>
    internal static bool IsGuildListOld() => IsOlder(guildListLastUpdate, GuildPageSeconds);

    private static bool IsOlder(Guild? guild, int seconds) =>
        !guild.IsSetInfo() || !guildInfoLastUpdates.TryGetValue(guild!.guildId, out DateTime loaded) || IsOlder(loaded, seconds);

    private static bool IsOlder(DateTime loaded, int seconds) => (ServerDateTime.Now() - loaded).TotalSeconds >= seconds;

    private static IObservable<Guild> TakeGuildInfo(Guild asked, Guild told)
    {
        if (User!.guildList.Exists(own => own.guildId == asked.guildId && own.joinStatus == Guild.JoinStatus.JOINED))
            guildInfoLastUpdates[told.guildId] = ServerDateTime.Now();
        Guild target = GuildUtility.AddGuildInfo(asked, told);
        bool isOwn = told.joinStatus is Guild.JoinStatus.JOINED or Guild.JoinStatus.JOIN_REQUEST;
        if (User.IsJoinTo(target) == isOwn) return Observable.Return(target);
        // The master has let the player in or has sent him away since the list was loaded.
        return GetGuildList().Select(_ =>
        {
            if (isOwn) return GuildUtility.AddGuildInfo(asked, told);
            target.isMainGuild = false;
            return target;
        });
    }

    private static IObservable<T> ShowAndPassOn<T>(Exception error) => Observable.Create<T>(observer =>
    {
        OutgameDialogManager.Instance.ShowInfomationDialog(error, () => observer.OnError(error));
        return System.Reactive.Disposables.Disposable.Empty;
    });
}
