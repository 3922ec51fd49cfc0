using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;

namespace Network;

/// <summary>What the player sees of some channels: a mark while they are busy, and a dialog when one has failed.</summary>
public abstract class NetworkUI<T> : Singleton<T> where T : NetworkUI<T>
{
    /// <summary>The dialog's texts come from a server too, which may be as hard to reach.</summary>
    private const float TextSeconds = 2;

    /// <summary>Who is busy for less is not shown.</summary>
    private static readonly TimeSpan s_shortWait = TimeSpan.FromMilliseconds(250);
    private static readonly Color s_overlay = new(0, 0, 0, 0.1f);

    [TemplateField(Required = true)] public SceneObject loading = null!;
    [TemplateField(Required = true)] public DialogTween dialog = null!;
    private protected readonly ReactiveProperty<bool> downloading = new();
    private protected Dialog? currentDialog;

    /// <summary>A bit for each that is busy.</summary>
    private protected int loadingFlag;

    /// <summary>Screens set it while they fetch pictures.</summary>
    public bool Downloading { get => downloading.Value; set => downloading.Value = value; }

    public bool IsOpenedModalDialog() => currentDialog != null && currentDialog.SceneObject.ActiveSelf;

    /// <summary>At once, and as if the player had answered it.</summary>
    public void CloseModalDialog()
    {
        if (IsOpenedModalDialog()) currentDialog!.GetComponent<NetworkDialogHelper>()!.Abort();
        if (currentDialog != null) currentDialog.Hide();
        currentDialog = null;
    }

    protected override void StartStep() => loading.SetActive(false);

    private protected void Follow(IObservable<bool> isBusy, int bit)
    {
        isBusy.Throttle(s_shortWait, Streams.RealTime).Where(static busy => busy).Subscribe(_ => SetLoading(bit, true)).BindTo(this);
        isBusy.Where(static busy => !busy).Subscribe(_ => SetLoading(bit, false)).BindTo(this);
    }

    private protected void SetLoading(int bit, bool isBusy)
    {
        loadingFlag = isBusy ? loadingFlag | bit : loadingFlag & ~bit;
        if (isBusy || loadingFlag == 0) loading.SetActive(isBusy);
    }

    /// <param name="ready">fills the dialog once content can be loaded</param>
    /// <param name="readyEarly">fills it before that</param>
    private protected void Show<THelper>(Action<THelper> ready, Action<THelper> readyEarly) where THelper : NetworkDialogHelper
    {
        if (!Dialog.HasTemplate(dialog.Name)) Dialog.AddTemplate(dialog.Name, dialog);
        if (!YbAssetBundleLoaderEx.IsValid || !YbAssetBundleLoaderEx.Instance.IsApplicationReady) Open(readyEarly);
        else ObservableMasterData.LoadText(TEXT_GROUP_INDEX.NETWORK).Catch(Observable.Return(Unit.Default))
            .Amb(Streams.Timer(TextSeconds, Streams.RealTime)).Subscribe(_ => Open(ready)).BindTo(this);
    }

    private void Open<THelper>(Action<THelper> fill) where THelper : NetworkDialogHelper
    {
        currentDialog = Dialog.Take(dialog.Name);
        THelper helper = currentDialog.GetComponent<THelper>()!;
        fill(helper);
        currentDialog.Show(helper.Title, null, null, null, modal: true, null, s_overlay, GetComponentInParent<Canvas>()!);
    }
}
