namespace Vandrix;

/// <summary>Fills the progress bar on its object again and again.</summary>
[Requires(typeof(ProgressBar))]
public sealed class ProgressBarLoop : Component
{
    private const float Speed = 25;

    /// <summary>0 to 100.</summary>
    public float value;
    private ProgressBar progressBar = null!;

    protected override void StartStep() => progressBar = GetComponent<ProgressBar>()!;

    protected override void FrameStep()
    {
        value += Time.Delta * Speed;
        if (value > ProgressBar.Full) value = 0;
        progressBar.Value = value;
    }
}
