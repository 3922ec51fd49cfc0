namespace Main.Sns;

/// <summary>The home screen.</summary>
public sealed class SNSHomeView : Common.MainContentView
{
    public int PlayVoiceGroupId { get; set; }
    public bool IgnoreOnViewComplete { get; set; }
    public Action<bool>? OnViewCompleteEnd { get; set; }

    protected override void StartStep()
    {
        base.StartStep();
        OnViewComplate.Add(() => OnViewCompleteEnd?.Invoke(false));
    }
}
