using System.Collections;
using System.Globalization;
using System.Net;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The developers' choice of server and login.</summary>
public sealed partial class KyBootSceneManager
{
    private const string LocalServerKey = "tgl_local_server", UseOrvKey = "tgl_use_orv", UseOrvMappingKey = "tgl_use_orv_mapping";
    private const int SnoLength = 10;

    /// <summary>How often, and after how many seconds, the look-up of the server's name is asked for its answer.</summary>
    private const int AddressTries = 10;
    private const float AddressPause = 0.2f;

    public Toggle m_tglLocalServer = null!;

    /// <summary>"host:port"</summary>
    public InputField m_ifServerAddress = null!;

    /// <summary>"label:host:port", or without the label.</summary>
    public ComboBox m_serverList = null!;
    public Selectable m_serverListButton = null!;

    /// <summary>The serial number under which a developers' server logs this device in.</summary>
    public InputField m_Sno = null!;
    public Button m_genSnoButton = null!;
    public Toggle m_tglResourcesEmulation = null!, m_tglUseOrv = null!, m_tglUseOrvMapping = null!;

    /// <summary>The login of a regional publisher, which this build has not.</summary>
    public SceneObject? m_publisherLoginRow;

    private readonly IReadOnlyList<string> ipList = SharedSettings.Current.ServerPresets;

    /// <summary>The one that was saved when the scene started.</summary>
    private string beforeSno = "";
    private bool isOrvLoginSuccess;

    /// <summary>Takes the written address, or else the chosen one. What is no host with a port changes nothing.</summary>
    public void SetupServerAddress()
    {
        string address = m_ifServerAddress.Text.Length > 0
            ? string.Join(':', m_ifServerAddress.Text.Split(':').Take(2))
            : WithoutLabel(m_serverList.SelectedItem ?? "");
        KyGameStatus status = KyGameStatus.Instance;
        if (ServerAddresses.Read(address.Trim()) is not { } server || (server.Host, server.Port) == (status.HostName, status.WebSocketPort))
            return;
        (status.HostName, status.WebSocketPort) = (server.Host, server.Port);
        ObservableSocket.Close();
    }

    /// <summary>Shows which server is in use, in numbers as soon as its name has been looked up.</summary>
    public void ShowServerAddress()
    {
        StopRoutine(nameof(FollowAddress));
        StartRoutine(FollowAddress());
    }

    public void ToggleChangeLocalServer()
    {
        m_ifServerAddress.Interactable = m_serverListButton.Interactable = !m_tglLocalServer.IsOn;
        if (!m_tglLocalServer.IsOn) Preferences.Delete(LocalServerKey);
        else if (!Preferences.Has(LocalServerKey)) Preferences.SetInt(LocalServerKey, 1);
    }

    public void ToggleChangeResourcesEmulation() =>
        YbAssetBundleLoaderEx.Instance.IsEnableResourceEmulatation = m_tglResourcesEmulation.IsOn;

    public void ToggleChangeUseOrv()
    {
        SetUseOrv(m_tglUseOrv.IsOn);
        if (!m_tglUseOrv.IsOn)
        {
            m_Sno.Text = "";
            return;
        }
        if (ORVCore.GetInstance() is null) ORVCore.CreateInstance(launchingZone: null);
        KyOrvManager.ClearLoginState();     // a session that is up would be renewed, and only the home scene hears of that
        KyLoginManager.Login((isSuccess, _, _) =>
        {
            // The answer may come after the switch was turned off again, or the scene left.
            if (this == null || !m_tglUseOrv.IsOn) return;
            isOrvLoginSuccess = isSuccess;
            if (isSuccess) m_Sno.Text = KyOrvManager.GetMemberNo().ToString(CultureInfo.InvariantCulture);
        });
    }

    public void ToggleOrvMapping()
    {
        Preferences.SetInt(UseOrvMappingKey, m_tglUseOrvMapping.IsOn ? 1 : 0);
        if (m_tglUseOrvMapping.IsOn) KyLoginManager.MappingAccount(static (_, _, _) => { });
    }

    private static string WithoutLabel(string entry) => entry.Split(':') is [_, var host, var port, ..] ? $"{host}:{port}" : entry;

    private static void UseLoopback()
    {
        KyGameStatus.SetServerAddress(IPAddress.Loopback.ToString());
        KyGameStatus.SetStageMakerHost(IPAddress.Loopback.ToString());
    }

    private void RestoreToggles()
    {
        m_tglLocalServer.SetSilently(Preferences.Has(LocalServerKey));
        ToggleChangeLocalServer();
        m_tglResourcesEmulation.SetSilently(YbAssetBundleLoaderEx.Instance.IsEnableResourceEmulatation);
        m_tglUseOrv.SetSilently(false);
        SetUseOrv(false);
    }

    private void SetUseOrv(bool isOn)
    {
        Preferences.SetInt(UseOrvKey, isOn ? 1 : 0);
        (KyGameStatus.Instance.UseOrv, isOrvLoginSuccess) = (isOn, false);
    }

    private void FillServerList()
    {
        ShowServerAddress();
        foreach (string preset in ipList) m_serverList.Add(preset);
    }

    private IEnumerator FollowAddress()
    {
        for (int tries = 0; tries < AddressTries; tries++)
        {
            string address = KyGameStatus.Instance.ServerAddress;
            string shown = $"{(address.Length > 0 ? address : IPAddress.Any)}:{KyGameStatus.Instance.WebSocketPort}";
            ((TextLabel)m_ifServerAddress.Placeholder!).Text = shown;
            if (m_serverList.SelectedIndex < 0 && !m_serverList.Input.IsFocused) m_serverList.Input.Text = shown;
            if (address.Length > 0) yield break;
            yield return new WaitSeconds(AddressPause);
        }
    }
}
