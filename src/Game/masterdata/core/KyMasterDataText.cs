using System.Collections;
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>All texts that players read. They come in groups, which are loaded when a screen needs them, one at a time.</summary>
public sealed partial class KyMasterDataText : KyMasterDataBase<KyMasterDataText>
{
    /// <summary>As assets and sources are called after the groups.</summary>
    public static readonly string[] s_GroupName =
    [
        "Infomation", "Battle", "Common", "Battle_Tips", "Main", "Card", "RandomName", "Gacha", "Tutorial", "Hero", "Network", "Challenge",
        "Purchase", "Arena", "Reward", "Mission",
        "GachaText", "Single", "ExItem", "ArenaText", "Season", "LoveVandrix", "Lobby", "DizeZiver", "StageMaker", "Sound",
    ];

    private readonly KyMasterDataTextList?[] m_masterDataList = new KyMasterDataTextList?[(int)TEXT_GROUP_INDEX.MAX];
    private readonly bool[] m_isRequested = new bool[(int)TEXT_GROUP_INDEX.MAX], m_hasFailed = new bool[(int)TEXT_GROUP_INDEX.MAX];

    /// <summary>Groups whose newest texts come from the server: a change of the content leaves them alone.</summary>
    private readonly List<TEXT_GROUP_INDEX> m_loadFromJsonText = [TEXT_GROUP_INDEX.INFOMATION];

    /// <summary>Whose turn it is; MAX when the next one can begin.</summary>
    private TEXT_GROUP_INDEX m_loadingTextGroupId = TEXT_GROUP_INDEX.MAX;

    /// <param name="aTextId">the key of the text's name</param>
    /// <returns>"" when the group has no such text</returns>
    public static string GetText(TEXT_GROUP_INDEX aGroupId, int aTextId)
    {
        KyMasterDataTextList? list = Loaded(aGroupId);
        return list != null ? list!.Find(aTextId) : Missing(aGroupId);
    }

    public static string GetTextByIndex(TEXT_GROUP_INDEX aGroupId, int aTextIndex)
    {
        KyMasterDataTextList? list = Loaded(aGroupId);
        if (list == null) return Missing(aGroupId);
        return aTextIndex < list!.GetCount() ? list.recordList[aTextIndex].text : "";
    }

    public static int GetTextCount(TEXT_GROUP_INDEX aGroupIndex)
    {
        KyMasterDataTextList? list = Loaded(aGroupIndex);
        return list == null ? 0 : list!.GetCount();
    }

    public static List<string> GetAllText(TEXT_GROUP_INDEX aGroupId)
    {
        KyMasterDataTextList? list = Loaded(aGroupId);
        return list == null ? [] : list!.recordList.ConvertAll(static row => row.text);
    }

    public static bool IsTextReady(TEXT_GROUP_INDEX aGroupId) => aGroupId < TEXT_GROUP_INDEX.MAX && Loaded(aGroupId) != null;

    /// <summary>The last request ended without texts. A new one may go better.</summary>
    public static bool HasFailed(TEXT_GROUP_INDEX aGroupId) => IsValid && Instance.m_hasFailed[(int)aGroupId];

    /// <summary>Loads a group that is not there yet.</summary>
    public static void RequestLoad(TEXT_GROUP_INDEX aGroupId)
    {
        if (aGroupId >= TEXT_GROUP_INDEX.MAX || !IsValid || IsTextReady(aGroupId)) return;
        Instance.m_hasFailed[(int)aGroupId] = false;
        if (Instance.m_isRequested[(int)aGroupId]) return;
        Instance.m_isRequested[(int)aGroupId] = true;
        Instance.StartRoutine(Instance.StateLoad(aGroupId));
    }

    /// <summary>Lets go of a group, whoever else may use it.</summary>
    public static void RequestRelease(TEXT_GROUP_INDEX aGroupId)
    {
        if (aGroupId < TEXT_GROUP_INDEX.MAX && IsValid) Instance.m_masterDataList[(int)aGroupId] = null;
    }

    /// <summary>Loads all loaded groups anew. Their old texts stay until the new ones are there.</summary>
    public static void ReloadAll()
    {
        if (IsValid) Instance.StartRoutine(Instance.StateReload());
    }

    /// <summary>Puts texts that the server sent in place of a group. After an error the old ones stay.</summary>
    public IObservable<Unit> ParseTextFromJson(TEXT_GROUP_INDEX aGroupId, string aJsonTxt) => Observable.Create<Unit>(observer =>
    {
        if (aGroupId < TEXT_GROUP_INDEX.MAX && IsValid) StartRoutine(StateParse(aGroupId, aJsonTxt, observer));
        else Observable.Return(Unit.Default).Subscribe(observer);
        return Disposable.Empty;                        // the place must become free, whoever still listens
    });

    /// <summary>Walks over all texts, for a debugger.</summary>
    public void Dump()
    {
        foreach (KyMasterDataTextList? list in m_masterDataList)
            if (list != null) list!.recordList.ForEach(static row => row.Plot());
    }

    protected override void _onStart() =>
        YbAssetBundleLoaderEx.Instance.manifestReloadedSubject.Subscribe(static _ => ReloadAll()).BindTo(this);

    protected override string _getMasterDataName() =>
        Sbt.i + "MasterData/vdx_Text_" + s_GroupName[(int)m_loadingTextGroupId] + "_"
            + KyLanguageDefine.s_LanguagePostfix[(int)KyLanguageDefine.languageId];

    protected override void _clear()
    {
        Array.Clear(m_masterDataList);
        base._clear();
    }

    protected override bool _onDataLoaded(EngineObject aObj)
    {
        if (aObj is not KyMasterDataTextList list) return false;
        m_masterDataList[(int)m_loadingTextGroupId] = list;
        m_isRequested[(int)m_loadingTextGroupId] = false;
        return true;
    }

    protected override IObservable<Unit> _parseFromJson(string aJsonTxt)
    {
        KyMasterDataTextList list = RecordAsset.Create<KyMasterDataTextList>();
        return Streams.OnPool(() =>
        {
            list.LoadFromJson(aJsonTxt);
            return Unit.Default;
        }).Do(_ => m_masterDataList[(int)m_loadingTextGroupId] = list);
    }

    private static KyMasterDataTextList? Loaded(TEXT_GROUP_INDEX group) => IsValid ? Instance.m_masterDataList[(int)group] : null;

    /// <summary>What players read in place of a text of a group that is not loaded.</summary>
    private static string Missing(TEXT_GROUP_INDEX group) =>
        IsValid ? Sbt.i + "Text is not loaded.[ " + group.ToString() + " ]" : "KyTextMaster is not created.";

    private IEnumerator StateLoad(TEXT_GROUP_INDEX group)
    {
        while (m_loadingTextGroupId != TEXT_GROUP_INDEX.MAX) yield return null;
        if (m_masterDataList[(int)group] == null)
        {
            yield return Load(group);
            // Texts that have arrived have ended the request themselves: whatever is noted now belongs to a later one.
            if (m_masterDataLoadState != EMasterDataLoadState.ERROR) yield break;
            m_hasFailed[(int)group] = true;
        }
        m_isRequested[(int)group] = false;
    }

    private IEnumerator StateReload()
    {
        while (m_loadingTextGroupId != TEXT_GROUP_INDEX.MAX) yield return null;
        for (TEXT_GROUP_INDEX group = 0; group < TEXT_GROUP_INDEX.MAX; group++)
            if (m_masterDataList[(int)group] != null && !m_loadFromJsonText.Contains(group)) yield return Load(group);
    }

    private IEnumerator Load(TEXT_GROUP_INDEX group)
    {
        m_loadingTextGroupId = group;
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        yield return _loadMasterData();
        m_loadingTextGroupId = TEXT_GROUP_INDEX.MAX;
    }

    private IEnumerator StateParse(TEXT_GROUP_INDEX group, string json, IObserver<Unit> observer)
    {
        while (m_loadingTextGroupId != TEXT_GROUP_INDEX.MAX) yield return null;
        m_loadingTextGroupId = group;
        ParseFromJson(json)
            .Do(_ => m_loadingTextGroupId = TEXT_GROUP_INDEX.MAX, _ => m_loadingTextGroupId = TEXT_GROUP_INDEX.MAX)
            .Subscribe(observer);
    }
}

public sealed class KyMasterDataTextList : MasterList<KyMasterDataTextRecord>
{
    private readonly RowIndex<int, KyMasterDataTextRecord> m_byKey = new(static row => row.key);

    public int GetCount() => recordList.Count;

    public override void LoadFromJson(string aJsonTxt)
    {
        base.LoadFromJson(aJsonTxt);
        foreach (KyMasterDataTextRecord row in recordList) row.text = row.text.Replace('\r', '\n');
    }

    public string Find(int key) => m_byKey.Find(recordList, key) is { } row ? row.text : "";
}

public sealed class KyMasterDataTextRecord : MasterRecord
{
    /// <summary>Made out of the text's name.</summary>
    public int key;
    public string text = "";
}
