namespace Main.Sns;

/// <summary>Shows how full the battery is. On a machine that tells nothing of one it is not seen.</summary>
public sealed class BatteryStatus : Component
{
    private const int BarStep = 5;

    public Image imgLife = null!;
    public TextLabel txtLife = null!;
    public Color colNormal, colWarning;

    /// <summary>In percent: at or below it the widget warns.</summary>
    public float Threshold;
    public double updateIntervalSec;
    public SceneObject imgChaging = null!, anmWarning = null!;

    public void Init()
    {
        Streams.Every((float)updateIntervalSec).Subscribe(_ => SetBatteryStatus()).BindTo(this);
        imgChaging.SetActive(false);
        anmWarning.SetActive(false);
    }

    public void SetBatteryStatus() => Show(SystemInfo.BatteryLevel, SystemInfo.BatteryState);

    /// <param name="level">0 to 1, or -1</param>
    public void Show(float level, BatteryState state)
    {
        int percent = (int)MathF.Round(level * 100);
        bool isKnown = level >= 0 && state != BatteryState.Unknown;
        bool isLow = isKnown && percent <= Threshold;
        bool isCharging = isKnown && state == BatteryState.Charging;
        SceneObject.SetActive(isKnown);
        txtLife.Text = isKnown ? $"{percent}%" : "---";
        imgLife.Color = isLow ? colWarning : colNormal;
        imgLife.FillAmount = Math.Max(0, MathEx.CeilToInt(percent, BarStep)) / 100f;
        anmWarning.SetActive(isLow && !isCharging);
        imgChaging.SetActive(isCharging);
    }
}
