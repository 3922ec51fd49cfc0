/*
 * Reads the saved download mode at a tap, asks whether to change to the other one, saves the
 * answer and reports whether saving worked.
 */
using static Vandrix.TEXT_ID_MAIN;

namespace Vandrix;

/// <summary>Switches between fetching one bundle at a time and several, after a question.</summary>
public sealed class KyConfigMenuContentSlowDownloadSetting : Component
{
    public void ChangeSetting()
    {
        // This one reading picks both the question and the value to save. With false, the dialog
        // offers to turn the mode on, and a yes calls Set(true).
        bool isOn = KySave.LoadIsSlowDownload();
        ConfigDialogs.Ask(this, "HOME_DOWNLOAD_SETTING", TX_HOME_SLOW_DOWNLOAD_SETTING_TITLE,
            body: isOn ? TX_HOME_SLOW_DOWNLOAD_SETTING_TURN_OFF_INFO : TX_HOME_SLOW_DOWNLOAD_SETTING_TURN_ON_INFO,
            yes: isOn ? TX_HOME_SLOW_DOWNLOAD_SETTING_TURN_OFF : TX_HOME_SLOW_DOWNLOAD_SETTING_TURN_ON,
            no: TX_HOME_COMMON_CANCEL, () => Set(!isOn));
    }

    protected override void StartStep() => SceneObject.SetActive(true);

    private static void Set(bool isOn)
    {
        // Here isOn is the new value, while in ChangeSetting it is the current one.
        bool isSaved = KySave.SaveIsSlowDownload(isOn);
        TEXT_ID_MAIN done = isOn ? TX_HOME_SLOW_DOWNLOAD_SETTING_TURN_ON_COMPLETE : TX_HOME_SLOW_DOWNLOAD_SETTING_TURN_OFF_COMPLETE;
        ConfigDialogs.Report(
            "HOME_DOWNLOAD_SETTING_FINISH",
            isSaved,
            TX_HOME_SLOW_DOWNLOAD_SETTING_TITLE,
            isSaved ? done : TX_HOME_SLOW_DOWNLOAD_SETTING_FAILED);
    }
}
