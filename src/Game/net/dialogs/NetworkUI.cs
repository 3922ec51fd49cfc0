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

    /// <summary>All that were ever shown, the latest one last: several channels may fail together.</summary>
    private readonly List<Dialog> m_dialogs = [];

    /// <summary>A bit for each that is busy.</summary>
    private protected int loadingFlag;

    /// <summary>Screens set it while they fetch pictures.</summary>
    public bool Downloading { get => downloading.Value; set => downloading.Value = value; }

    /// <summary>The topmost one that is open.</summary>
    private Dialog? currentDialog => m_dialogs.FindLast(static shown => shown != null && shown.SceneObject.ActiveSelf);

    public bool IsOpenedModalDialog() => currentDialog != null;

    /// <summary>Closes the topmost one at once, and as if the player had answered it.</summary>
    public void CloseModalDialog()
    {
        Dialog? closing = currentDialog;
        if (closing == null) return;
        closing!.GetComponent<NetworkDialogHelper>()!.Abort();
        closing.Hide();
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
        Dialog shown = Dialog.Take(dialog.Name);
        m_dialogs.Remove(shown);                        // hidden ones serve again
        m_dialogs.Add(shown);
        THelper helper = shown.GetComponent<THelper>()!;
        fill(helper);
        shown.Show(helper.Title, null, null, null, modal: true, null, s_overlay, GetComponentInParent<Canvas>()!);
    }
}
