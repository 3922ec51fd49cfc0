namespace Vandrix;

/// <summary>Stands lower where the list of team-mates above it is longer: among five against five.</summary>
public sealed class BelowLargeTeam : Component
{
    public float m_down;

    protected override void StartStep()
    {
        if (!KyStageMakerUtility.Is5vs5StageMakerBattle() || KyBattleController.IsReplayOrSpectate()) return;
        var area = (RectTransform)Transform;
        area.SetAnchoredY(area.AnchoredPosition.Y - m_down);
    }
}
