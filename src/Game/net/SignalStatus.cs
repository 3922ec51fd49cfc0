using System.Reactive.Linq;

namespace Network.WebSocket;

public enum SignalLevel { NONE, ZERO, ONE, TWO, THREE }

/// <summary>How one <see cref="SignalLevel"/> is shown.</summary>
[TemplateRecord]
public sealed class SignalItem
{
    public string text = "";
    public Color color;
    public int threshold;
}

/// <summary>Keeps the session alive with heartbeats. Its sign for the quality of the connection stays hidden.</summary>
public sealed class SignalStatus : Singleton<SignalStatus>
{
    public bool showStatus;
    public int intervalSec = 1, intervalSecForInactive = 60, sampleSize = 5;
    public TextLabel? txtSignalLevel;
    public Image? imgSgnalLevel;
    public SceneObject? details;
    public TextLabel? txtTotalLostCount, txtTotalLostRate, txtTotalAverate;

    /// <summary>By level.</summary>
    public SignalItem[] items = [];
    [NotInTemplate] public int currentSeqNo;

    public void SetSignalLevel(SignalLevel level)
    {
        SignalItem item = items[(int)level];
        if (txtSignalLevel != null) txtSignalLevel.Text = item.text;
        if (imgSgnalLevel != null) imgSgnalLevel.Color = item.color;
    }

    /// <summary>Screens say where the sign would fit. It is shown on none.</summary>
    public void SetActive(bool isActive) { }

    protected override void StartStep()
    {
        showStatus = false;
        Observable.Interval(TimeSpan.FromSeconds(intervalSecForInactive), Streams.RealTime)
            .Subscribe(_ => ObservableSocket.SendHeartbeat(currentSeqNo))
            .BindTo(this);
        SceneObject.SetActive(false);
    }
}
