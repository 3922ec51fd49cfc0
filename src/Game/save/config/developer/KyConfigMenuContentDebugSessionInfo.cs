/*
 * Fills ten labels with revisions, user and addresses, and copies their texts on request. OnOpen
 * sets them all, but the assets and master revisions arrive through subscriptions and are added
 * behind their captions. From then on FrameStep rewrites the host label each frame, so that it
 * follows the connection and the server's clock.
 */
using System.Globalization;
using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>Tells which versions talk to each other, as whom, and where.</summary>
public sealed class KyConfigMenuContentDebugSessionInfo : KyConfigMenuDebugContent
{
    public TextLabel txtClientRevision = null!, txtServerRevision = null!, txtCompeServerRevision = null!, txtAssetsRevision = null!;
    public TextLabel txtMasterAssetsRevision = null!, txtSno = null!, txtUserId = null!, txtHost = null!, txtWebUrl = null!, txtAssetUrl = null!;

    public void OnOpen()
    {
        KyGameStatus status = KyGameStatus.Instance;
        YbAssetBundleLoaderEx assets = YbAssetBundleLoaderEx.Instance;
        txtClientRevision.Text = $"Client : {status.Revision}";
        txtServerRevision.Text = $"Server : {status.ServerRevision}";
        txtCompeServerRevision.Text = $"CompeServer : {status.CompeServerRevision}";
        // Both captions must stand before the subscriptions below, whose handlers append to them.
        // Set afterwards, a caption would wipe out a revision delivered at once.
        txtAssetsRevision.Text = "Assets : ";
        txtMasterAssetsRevision.Text = "Master : ";
        assets.GetRevisionAsObservable().Subscribe(revision => txtAssetsRevision.Text += revision).BindTo(this);
        assets.GetMasterRevisionAsObservable().Subscribe(revision => txtMasterAssetsRevision.Text += revision).BindTo(this);
        // Without a user, only the caption is shown.
        txtSno.Text = $"SNO : {ObservableUserData.User?.sno}";
        txtUserId.Text = $"UserId : {ObservableUserData.User?.userId}";
        txtHost.Text = $"Host : {ObservableSocket.HostName()}";
        txtWebUrl.Text = $"WebUrl : {status.WebViewUrl}";
        txtAssetUrl.Text = $"AssetUrl : {assets.ServerBaseUrl}";
    }

    public void OnButtonClick()
    {
        // The order here is the order of the copied lines. The host takes two of them once
        // FrameStep has added the time.
        TextLabel[] labels =
        [
            txtClientRevision, txtServerRevision, txtCompeServerRevision, txtAssetsRevision, txtMasterAssetsRevision, txtSno, txtUserId,
            txtHost, txtWebUrl, txtAssetUrl,
        ];
        YbUtility.CopyTextToClipboard(string.Concat(labels.Select(static label => label.Text + "\n")));
    }

    protected override void FrameStep()
    {
        // The invariant culture keeps the slashes and colons, which other cultures may replace
        // with separators of their own.
        string now = ServerDateTime.Now().ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);
        txtHost.Text = $"Host : {ObservableSocket.HostName()}\n ({now})";
    }
}
