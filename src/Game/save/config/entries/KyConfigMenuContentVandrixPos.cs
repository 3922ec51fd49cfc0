namespace Vandrix;

/// <summary>The place of the target ring: behind the last one comes the first.</summary>
public sealed class KyConfigMenuContentVandrixPos : ConfigValueEntry
{
    private const int First = 1, Last = 10;

    /// <summary>Neither is ever switched off.</summary>
    public Button m_btnDown = null!, m_btnUp = null!;

    public void OnDown() => Step(-1);

    public void OnUp() => Step(1);

    protected override void Show() => ConfigRows.ShowNumber(m_txtValue, KyConfigParam.VandrixOffset);

    private void Step(int step)
    {
        KyConfigParam.VandrixOffset = YbUtility.LimitLoopIndex(First, Last, KyConfigParam.VandrixOffset + step);
        Show();
    }
}
