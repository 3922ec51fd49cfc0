namespace Vandrix;

/// <summary>Whether the stage shines through the spectator's large map.</summary>
public sealed class KyConfigMenuContentZoomMapTranslucentBG : ConfigFlagEntry
{
    protected override bool IsOn { get => KyConfigParam.IsZoomMapTranslucentBG; set => KyConfigParam.IsZoomMapTranslucentBG = value; }

    protected override void Show()
    {
        base.Show();
        KyBattleGuiBattleWatch.UpdateZoomMapTranslucentBG();
    }
}
