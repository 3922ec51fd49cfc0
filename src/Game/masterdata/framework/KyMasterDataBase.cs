using System.Collections;
using System.Reactive;
using System.Reactive.Disposables;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>
/// A table of the game's content: the one component that loads its rows, says when they are there and then answers look-ups.
/// While a table is loaded anew its old rows go on answering.
/// </summary>
public abstract class KyMasterDataBase<T> : Singleton<T>, XeIsReady where T : KyMasterDataBase<T>
{
    public enum EMasterDataLoadState
    {
        NONE, LOADING, ERROR,

        /// <summary>Only while what was loaded is put in place.</summary>
        LOADED,
        COMPLETE,
    }

    protected EMasterDataLoadState m_masterDataLoadState;
    private bool m_requiredReload;

    /// <summary>How often rows came as text: an asset that was asked for before the last time is out of date.</summary>
    private int m_parsed;

    /// <summary>The asset that holds the rows.</summary>
    public string MasterDataName => _getMasterDataName();

    public virtual bool IsReady() => m_masterDataLoadState == EMasterDataLoadState.COMPLETE;

    /// <summary>The last load brought nothing. The next one may go better.</summary>
    public bool HasFailed() => m_masterDataLoadState == EMasterDataLoadState.ERROR;

    /// <summary>There is newer content: whoever needs the table next calls <see cref="ReloadAsync"/>.</summary>
    public bool RequiredReload() => m_requiredReload;

    /// <summary>Does nothing while the table loads or when it is ready.</summary>
    public void StartLoadAsync()
    {
        if (m_masterDataLoadState is not (EMasterDataLoadState.NONE or EMasterDataLoadState.ERROR)) return;
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        StartRoutine(_loadMasterData());
    }

    /// <summary>Does nothing while the table loads.</summary>
    public virtual void ReloadAsync()
    {
        if (!Forget()) return;
        StartLoadAsync();
    }

    /// <summary>The same as after the start of the scene: a table that does not load then is empty afterwards.</summary>
    public void RestartReloadAsync()
    {
        if (!Forget()) return;
        _onStart();
        if (m_masterDataLoadState == EMasterDataLoadState.NONE) _clear();
    }

    /// <summary>Takes an asset that the caller has loaded.</summary>
    public void SetMasterDataObject(EngineObject? aObject)
    {
        if (m_masterDataLoadState is EMasterDataLoadState.NONE or EMasterDataLoadState.ERROR) Install(aObject);
    }

    public virtual void Clear() => _clear();

    /// <summary>Takes the rows out of a text that the server sent. After an error everything is as it was before.</summary>
    public IObservable<Unit> ParseFromJson(string aJsonTxt) => Observable.Create<Unit>(observer =>
    {
        EMasterDataLoadState before = m_masterDataLoadState;
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        _parseFromJson(aJsonTxt).Subscribe(_ =>
        {
            m_parsed++;
            m_masterDataLoadState = EMasterDataLoadState.COMPLETE;
            observer.OnNext(Unit.Default);
            observer.OnCompleted();
        }, e =>
        {
            // An asset or another text may have come meanwhile.
            if (m_masterDataLoadState == EMasterDataLoadState.LOADING) m_masterDataLoadState = before;
            observer.OnError(e);
        });
        return Disposable.Empty;                        // the rows are wanted, whoever still listens
    });

    protected override void CreationStep()
    {
        base.CreationStep();
        m_masterDataLoadState = EMasterDataLoadState.NONE;
        m_requiredReload = false;
    }

    protected override IEnumerator? StartRoutineStep()
    {
        YbAssetBundleLoaderEx.Instance.manifestReloadedSubject.Subscribe(_ => RequireReload()).BindTo(this);
        yield return null;
        _onStart();
    }

    protected override void DestructionStep()
    {
        base.DestructionStep();
        Clear();
        _onDestroy();
    }

    protected virtual void _onStart() { }
    protected virtual void _onDestroy() { }
    protected abstract string _getMasterDataName();

    protected virtual void _clear()
    {
        m_masterDataLoadState = EMasterDataLoadState.NONE;
        m_requiredReload = false;
    }

    /// <returns>whether it was the right kind of asset</returns>
    protected abstract bool _onDataLoaded(EngineObject aObj);

    /// <summary>The place for what is made out of the rows: the table is ready already, so its look-ups answer.</summary>
    protected virtual void _onCompleteLoad(bool aIsSuccess) { }

    /// <summary>Answers on the main thread once the rows are in place. Tables that the server does not send keep what they have.</summary>
    protected virtual IObservable<Unit> _parseFromJson(string aJsonTxt) => Observable.Return(Unit.Default);

    /// <summary>Ends when the load has.</summary>
    protected IEnumerator _loadMasterData()
    {
        if (YbUtility.IsSlowToRunLoadAllAssetsAsyncInParallel())
            for (int frames = Randoms.Range(0, 30); frames > 0; frames--) yield return null;
        int parsed = m_parsed;
        bool isOver = false;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<RecordAsset>(MasterDataName, true).WhileAlive(this).Subscribe(asset =>
        {
            isOver = true;
            if (parsed == m_parsed) _callbackAssetBundleLoad(asset);
        }, _ =>
        {
            isOver = true;
            _callbackAssetBundleLoad(null);
        });
        while (!isOver) yield return null;
    }

    private void _callbackAssetBundleLoad(EngineObject? aObject)
    {
        if (aObject == null) m_masterDataLoadState = EMasterDataLoadState.ERROR;
        else Install(aObject);
    }

    private void Install(EngineObject? asset)
    {
        m_masterDataLoadState = EMasterDataLoadState.LOADED;
        bool isGood = asset != null && _onDataLoaded(asset!);
        m_masterDataLoadState = isGood ? EMasterDataLoadState.COMPLETE : EMasterDataLoadState.ERROR;
        _onCompleteLoad(isGood);
    }

    /// <summary>Back to the state before the first load; the rows stay. Refused while the table loads.</summary>
    private bool Forget()
    {
        if (m_masterDataLoadState is EMasterDataLoadState.LOADING or EMasterDataLoadState.LOADED) return false;
        m_masterDataLoadState = EMasterDataLoadState.NONE;
        m_requiredReload = false;
        return true;
    }

    /// <summary>Rows that came as text are newer than any asset.</summary>
    private void RequireReload()
    {
        if (m_masterDataLoadState != EMasterDataLoadState.COMPLETE || m_parsed > 0) return;
        Log.Info("AssetBundle metadata is reloaded. Master data will be reload on next load time.");
        m_requiredReload = true;
    }
}
