namespace Vandrix;

/// <summary>The picture of the box that a win would have earned.</summary>
public sealed class KyBattleGuiResultBattleLoseReward : YbComponent
{
    public Image m_image = null!;

    protected override void _onStart() => KyBattleGuiResourceHolder.GetIcon("Icon/ui_menu_datacard00", m_image.Show);
}
