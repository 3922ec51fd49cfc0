using System.Collections;
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>A table whose rows come in one list. Most tables add only the name of their asset and their look-ups.</summary>
public abstract class MasterTable<T, TList> : KyMasterDataBase<T>, IRenewable where T : MasterTable<T, TList> where TList : MasterList, new()
{
    private static readonly TList s_none = new();

    /// <summary>Loads the table with the scene; the constructor of a table can turn it off.</summary>
    public bool isLoadOnStart = true;

    /// <summary>None until the table is loaded.</summary>
    [NotInTemplate] public TList? m_masterData;

    /// <summary>
    /// The list for look-ups. It has no rows while the table is not there or not loaded, so that look-ups need no test of their own.
    /// </summary>
    protected static TList Rows => IsValid && Instance.m_masterData != null ? Instance.m_masterData! : s_none;

    /// <summary>For developers' scenes without tables: the rows are there at once.</summary>
    /// <param name="aGo">what carries the table; made when there is none</param>
    public static void _dbgResourceLoadImmediate(ref SceneObject? aGo)
    {
        if (IsValid) return;
        if (aGo == null) aGo = new SceneObject(typeof(T).Name);
        T table = aGo!.AddComponent<T>();
        table.SetMasterDataObject(Resources.Load<TList>(table.MasterDataName));
    }

    public IEnumerator Renew()
    {
        if (!RequiredReload()) yield break;
        RestartReloadAsync();
        while (m_masterDataLoadState is EMasterDataLoadState.LOADING or EMasterDataLoadState.LOADED) yield return null;
    }

    /// <summary>Walks over all rows, for a debugger.</summary>
    public void Dump()
    {
        if (m_masterData == null) return;
        foreach (MasterRecord row in m_masterData!.Rows) row.Plot();
    }

    protected override void _onStart()
    {
        if (isLoadOnStart) StartLoadAsync();
    }

    protected override void _clear()
    {
        m_masterData = null;
        base._clear();
    }

    protected override bool _onDataLoaded(EngineObject aObj)
    {
        if (aObj is not TList list) return false;
        m_masterData = list;
        return true;
    }

    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);

    protected IObservable<Unit> ParseList(string json)
    {
        TList list = RecordAsset.Create<TList>();
        return Streams.OnPool(() =>
        {
            list.LoadFromJson(json);
            return Unit.Default;
        }).Do(_ => m_masterData = list);
    }
}
