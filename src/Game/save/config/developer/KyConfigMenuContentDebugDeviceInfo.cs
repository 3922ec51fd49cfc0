/*
 * Shows a dialog with details of the device and acts on the button pressed. Show builds the dialog
 * and passes the number of the chosen button to Answer, which copies a dump, opens the dialog
 * again, or does nothing. The text is put together anew each time the dialog is set up.
 */
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Tells about the machine.</summary>
public sealed class KyConfigMenuContentDebugDeviceInfo : KyConfigMenuDebugContent
{
    private const string DialogId = "DEBUG_DEVICE_INFO";
    /// <summary>
    /// Show gives these numbers to the buttons and Answer compares them, so they must stay
    /// distinct. Read has no branch in Answer: it only closes.
    /// </summary>
    private const int Read = 0, Copy = 1, Measure = 2;

    public void Show() => CommonDialogManager.Instance.ShowDialogAsObservable(DialogId, static dialog =>
    {
        dialog.TitleText = KyTextSetter.GetDevice();
        dialog.BodyText = Describe();
        dialog.AddButton(KyTextSetter.GetClose(), Read, isDefaultBackButton: true);
        dialog.AddButton(KyTextSetter.GetCopy(), Copy, isDefaultBackButton: false);
        dialog.AddButton(KyTextSetter.GetReCalc(), Measure, isDefaultBackButton: false);
    }, -1, null).SelectMany(static dialog => dialog.OnReturnAsObservable()).Subscribe(Answer);

    private static string Describe() => string.Join('\n',
        $"OS : {SystemInfo.OperatingSystem}",
        $"Device Model : {SystemInfo.DeviceModel}",
        $"Processor Type : {SystemInfo.ProcessorType}",
        $"Processor MHz : {SystemInfo.ProcessorFrequency}",
        $"Processor # : {SystemInfo.ProcessorCount}",
        $"GPU Name : {SystemInfo.GraphicsDeviceName}",
        $"GPU Vendor : {SystemInfo.GraphicsDeviceVendor}",
        $"GPU Shader LV : {SystemInfo.GraphicsShaderLevel}",
        $"System Memory : {SystemInfo.SystemMemorySize}",
        $"Graphic Memory : {SystemInfo.GraphicsMemorySize}",
        $"HDR Support : {SystemInfoEx.IsHdrSupported}",
        $"Device Score : {InGameProfiler.Instance.GetLastPerformanceScore()}",
        $"Device Model (Inquiry) : {SystemInfoEx.GetDeviceModelForInquiry()}",
        $"Engine Version : {typeof(SystemInfo).Assembly.GetName().Version}");

    private void Answer(int answer)
    {
        // Copies the dump from SystemInfoEx, not the text that Describe put into the dialog.
        if (answer == Copy) YbUtility.CopyTextToClipboard(SystemInfoEx.Dump(false));
        if (answer != Measure) return;
        // The cache is emptied before Show, because Show goes on to read the machine's data again.
        ObservableDeviceInfo.ClearCache();
        Show();
    }
}
