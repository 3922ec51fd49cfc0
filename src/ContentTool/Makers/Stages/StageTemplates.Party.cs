using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>How a stage celebrates who has won.</summary>
internal sealed partial class StageTemplates
{
    /// <summary>Petals fall on the winners, in the stage's colours when one of its own heroes is the first of them.</summary>
    private void AddParty(TreeWriter tree)
    {
        tree.Line(1, "Party");
        AddPetals(tree, "Home", "");
        AddPetals(tree, "Orchard", " | ParticleSystem StartColor=#FFF6F2 StartColorTo=#F7B3C6");
        tree.Line(1, "+ KyStageDispSwitchByHero").Line(3,
            $"m_listShowOnResult = (heroIds=[{string.Join(", ", arena.Locals)}] objectList=[Party/Home])");
        tree.Line(1, "+ KyStageDispSwitchByVareri m_listShowOnResult=[Party/Orchard]");
    }

    private void AddPetals(TreeWriter tree, string party, string colours)
    {
        tree.Line(2, $"{party} off");
        foreach ((int group, string team) in s_teams)
        {
            (Vector3 Place, float Yaw)[] starts = arena.StartsOf(group);
            Vector3 middle = starts.Aggregate(Vector3.Zero, static (sum, start) => sum + start.Place) / starts.Length;
            tree.Line(3, $"{team} < battle/party/Petals{At(middle + new Vector3(0, 5.5f, 0))}{colours}");
        }
    }
}
