using System.Collections;
using System.Reactive;
using System.Reactive.Linq;

namespace Main.CacheData;

/// <summary>
/// Makes tables and texts ready for a screen that is about to read them. All streams give one value, and begin anew with each
/// subscription; a load that has begun goes on without listeners.
/// </summary>
public static class ObservableMasterData
{
    /// <summary>Loads a table that is not there yet, or whose content has changed.</summary>
    public static IObservable<Unit> Load<T>() where T : KyMasterDataBase<T> => Streams.FromRoutine(static () => Wait(Table<T>()));

    /// <summary>
    /// Loads every table anew whose content has changed, also those that no screen asks for. One that cannot be loaded keeps its rows.
    /// </summary>
    public static IObservable<Unit> LoadChanged() => YbAssetBundleLoaderEx.Instance.PrepareAsObservable(false)
        .SelectMany(static _ => Streams.WhenAll(
            Table<KyMasterDataAll>().GetComponents<IRenewable>().Select(static table => Streams.FromRoutine(table.Renew))))
        .AsUnit();

    public static IObservable<Unit> LoadText(TEXT_GROUP_INDEX index) => Streams.FromRoutine(() => WaitForText(index));

    /// <summary>Fills a table out of a text that the server sent.</summary>
    /// <param name="useCache">a table that is ready stays as it is</param>
    public static IObservable<Unit> LoadFromJson<T>(string? jsonTxt, bool useCache) where T : KyMasterDataBase<T> =>
        FromJson(jsonTxt, () => useCache && Table<T>().IsReady(), json => Table<T>().ParseFromJson(json));

    /// <summary>The same for a group of texts.</summary>
    public static IObservable<Unit> LoadTextFromJson<T>(TEXT_GROUP_INDEX textGroup, string? jsonTxt, bool useCache) =>
        FromJson(
            jsonTxt,
            () => useCache && KyMasterDataText.IsTextReady(textGroup),
            json => Table<KyMasterDataText>().ParseTextFromJson(textGroup, json));

    /// <summary>Takes over the news that came with the home screen's answer. It never fails: what is broken is asked for again.</summary>
    public static IObservable<Unit> LoadInformation() => Observable.Defer(static () =>
    {
        if (ObservableUserData.Highlight?.infomation is not { } news) return Observable.Return(Unit.Default);
        return Streams.WhenAll(
            LoadFromJson<KyMasterDataInfomation>(news.infomation, false),
            LoadFromJson<KyMasterDataFixBanner>(news.fixedBanner, false),
            LoadFromJson<KyMasterDataRotationBanner>(news.rotationBanner, false),
            news.textInfomation.Length == 0
                ? LoadText(TEXT_GROUP_INDEX.INFOMATION)
                : LoadTextFromJson<KyMasterDataText>(TEXT_GROUP_INDEX.INFOMATION, news.textInfomation, false))
                .AsUnit()
                .Catch(static (Exception e) =>
            {
                Log.Exception(e);
                ObservableUserData.LastUpdateInfomation = 0;
                return Observable.Return(Unit.Default);
            });
    });

    /// <summary>The same for the lounge's banners. Without a text the table stays as it is.</summary>
    public static IObservable<Unit> LoadLoungeBanner(string? jsonTxt) => string.IsNullOrEmpty(jsonTxt)
        ? Observable.Return(Unit.Default)
        : LoadFromJson<KyMasterDataLoungeBanner>(jsonTxt, false).Catch(static (Exception e) =>
        {
            Log.Exception(e);
            ObservableUserData.LastUpdateLoungeBanner = 0;
            return Observable.Return(Unit.Default);
        });

    private static T Table<T>() where T : KyMasterDataBase<T> =>
        KyMasterDataBase<T>.IsValid
            ? KyMasterDataBase<T>.Instance
            : throw new InvalidOperationException($"There is no table {typeof(T).Name} in the scene.");

    private static IEnumerator Wait<T>(T table) where T : KyMasterDataBase<T>
    {
        if (table.RequiredReload()) table.ReloadAsync();
        else table.StartLoadAsync();
        while (!table.IsReady())
        {
            if (table.HasFailed()) throw new InvalidOperationException($"{table.MasterDataName} cannot be loaded.");
            yield return null;
        }
    }

    private static IEnumerator WaitForText(TEXT_GROUP_INDEX group)
    {
        KyMasterDataText.RequestLoad(group);
        while (!KyMasterDataText.IsTextReady(group))
        {
            if (!KyMasterDataText.IsValid || KyMasterDataText.HasFailed(group))
                throw new InvalidOperationException("Load Master Data Error!!!");
            KyMasterDataText.RequestLoad(group);        // anew, if somebody has released it in the frame of its arrival
            yield return null;
        }
    }

    private static IObservable<Unit> FromJson(
        string? json, Func<bool> isEnough, Func<string, IObservable<Unit>> parse) => Observable.Defer(() =>
    {
        if (isEnough()) return Observable.Return(Unit.Default);
#pragma warning disable CA2208 // Reports are searched for these words.
        return json is null ? throw new ArgumentNullException("json is null.") : parse(json);
#pragma warning restore CA2208
    });
}
