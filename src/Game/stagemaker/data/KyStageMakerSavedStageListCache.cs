using System.Reactive.Linq;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The stages of others that the player has kept.</summary>
public static class KyStageMakerSavedStageListCache
{
    /// <summary>None until the server was asked.</summary>
    private static List<common.FavoriteCustomStageInfo>? m_savedStageList;

    public static IObservable<List<common.FavoriteCustomStageInfo>> GetStageList(bool useCache) => Observable.Defer(() =>
        useCache && m_savedStageList is not null
            ? Observable.Return(m_savedStageList)
            : ObservableSocket.Request(new message.ReqGetFavoriteCustomStageList())
                .Select(static answer => m_savedStageList = answer.favoriteCustomStageInfos));

    /// <summary>For another player.</summary>
    internal static void Forget() => m_savedStageList = null;

    public static bool IsSaved(int stageId) => Find(stageId) is not null;
    public static bool IsFavorite(int stageId) => Find(stageId)?.isFavorite == true;

    public static void ChangeFavorite(int stageId, bool isFavorite)
    {
        if (Find(stageId) is { } stage) stage.isFavorite = isFavorite;
    }

    public static void AddStage(common.FavoriteCustomStageInfo stageInfo)
    {
        RemoveStage(stageInfo.customStageId);
        m_savedStageList?.Add(stageInfo);
    }

    public static void RemoveStage(int stageId) => m_savedStageList?.RemoveAll(stage => stage.customStageId == stageId);

    private static common.FavoriteCustomStageInfo? Find(int stageId) => m_savedStageList?.Find(stage => stage.customStageId == stageId);
}
