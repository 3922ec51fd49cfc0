using System.Reactive.Linq;
using Network.WebSocket;

namespace Vandrix;

/// <summary>
/// Plain messages over everything else, in every scene. Two requests with one id share a dialog. While a channel's error dialog is
/// open, they wait unseen: a full disk fails both at once.
/// </summary>
public sealed class CommonDialogManager : Singleton<CommonDialogManager>
{
    public SceneObject dialogTemplate = null!;

    /// <summary>With a progress bar.</summary>
    public SceneObject dialogLowTemplate = null!;

    /// <summary>Where dialogs hang unless somebody says otherwise.</summary>
    public SceneObject canvasObject = null!;
    public SceneObject downloadDialogParentObject = null!;
    private readonly Dictionary<string, CommonDialog> dialogCache = [];
    private Canvas[] m_canvases = [];

    /// <summary>Shows a dialog at each subscription, and gives it back. One that is open under the id already is left as it is.</summary>
    /// <param name="id">empty: the dialog is neither shared nor reached by the back key</param>
    /// <param name="initializationHandler">gives a new dialog its texts and buttons</param>
    /// <param name="order">its place among the others, 0 the lowest; negative: on top</param>
    /// <param name="targetCanvasObject">none: the usual parent</param>
    public IObservable<CommonDialog> ShowDialogAsObservableByTemplate(
        SceneObject dialogTemplate, string id, Action<CommonDialog> initializationHandler, int order, SceneObject? targetCanvasObject) =>
        Observable.Defer(() =>
        {
            CommonDialog? open = OpenDialog(id);
            return Observable.Return(open != null ? open : Make(dialogTemplate, id, initializationHandler, order, targetCanvasObject));
        });

    public IObservable<CommonDialog> ShowDialogAsObservable(
        string id, Action<CommonDialog> initializationHandler, int order, SceneObject? targetCanvasObject) =>
        ShowDialogAsObservableByTemplate(dialogTemplate, id, initializationHandler, order, targetCanvasObject);

    public IObservable<CommonDialog> ShowDownloadDialog(string id, Action<CommonDialog> initializationHandler) =>
        ShowDialogAsObservableByTemplate(dialogLowTemplate, id, initializationHandler, 0, downloadDialogParentObject);

    /// <summary>
    /// Tells that content could not be loaded; true when the player wants another try. All loads that fail meanwhile share the answer.
    /// </summary>
    public IObservable<bool> ShowAndWaitAssetBundleErrorDialogAsObservable(Exception? e, string assetName) =>
        ShowDialogAsObservable("ASSETBUNDLE_ERROR", dialog =>
        {
            string code = string.Format(
                SystemTextMaster.GetText(SystemTextMaster.SystemTextId.ErrorCodeFormat), YbAssetBundleLoaderEx.GenerateErrorCode(e));
            dialog.TitleText = SystemTextMaster.GetText(SystemTextMaster.SystemTextId.Error);
            dialog.BodyText = SystemTextMaster.GetText(IsOfDisk(e)
                ? SystemTextMaster.SystemTextId.CantStoreAssetBundle
                : SystemTextMaster.SystemTextId.CantLoadAssetBundle) + "\n" + code;
            dialog.AddButton(SystemTextMaster.GetText(SystemTextMaster.SystemTextId.Retry), 0, true);
            dialog.SceneObject.SetActive(true);
        }, -1, null).SelectMany(static dialog => dialog.OnReturnAsObservable()).Select(static answer => answer == 0);

    private static bool IsOfDisk(Exception? e) => e
        is IOException
        or EngineWebRequestException { ErrorCode: EngineWebRequestException.ENGINE_WEB_REQUEST_ERROR_UNABLE_TO_WRITE_DATA };

    public bool AnyActiveDialog() => dialogCache.Values.Any(IsActive);

    /// <summary>The back key, for every open dialog that has an id. Those that open meanwhile are left alone.</summary>
    public void InvokeDefaultBackButton()
    {
        foreach (CommonDialog dialog in dialogCache.Values.Where(IsActive).ToArray())
            if (IsActive(dialog)) dialog.InvokeDefaultBackButton();
    }

    protected override void StartStep() => m_canvases = GetComponentsInChildren<Canvas>();

    protected override void FrameStep()
    {
        bool hasFailedChannel = ObservableSocket.IsOpenedModalDialog();
        foreach (Canvas canvas in m_canvases) canvas.Enabled = !hasFailedChannel;
    }

    private static bool IsActive(CommonDialog dialog) => dialog != null && !dialog.IsClosed && dialog.SceneObject.ActiveSelf;

    private CommonDialog? OpenDialog(string id)
    {
        if (!dialogCache.TryGetValue(id, out CommonDialog? dialog)) return null;
        if (dialog != null && !dialog.IsClosed) return dialog;
        dialogCache.Remove(id);
        return null;
    }

    private CommonDialog Make(SceneObject template, string id, Action<CommonDialog> initialize, int order, SceneObject? parent)
    {
        SceneObject made = Copy(template, (parent == null ? canvasObject : parent).Transform);
        if (order >= 0) made.Transform.SiblingIndex = order;
        CommonDialog dialog = made.GetComponent<CommonDialog>()!;
        initialize(dialog);
        if (id.Length > 0) dialogCache[id] = dialog;
        KyAudioManager.PlaySe("se_ui_window_open00", 0, 0, false, false);
        return dialog;
    }
}
