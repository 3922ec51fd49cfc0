namespace Game.Tests;

public sealed class ScoreBoardTests
{
    [TestCase(2, 2, "1 2", "1 2")]
    [TestCase(3, 2, "1 2 3", "1 2 3-")]
    public void Each_team_has_as_many_rows_as_the_larger_one(int blue, int red, string blueRows, string redRows)
    {
        var bot = new Bot("an00", 1);
        using BattleStage battle = BattleStage.Match(
            friends: [.. Enumerable.Repeat(bot, blue - 1)], enemies: [.. Enumerable.Repeat(bot, red)]);
        KyBattleGuiResultInfo.OpenResult();
        battle.Until(KyBattleGuiResultInfo.IsOpen, "the board is open");
        Assert.That(KyBattleGuiResultInfo.Instance.m_goTeamRootList.Select(RowsOf), Is.EqualTo([blueRows, redRows]));
    }

    private static string RowsOf(SceneObject team) => string.Join(' ', team.GetComponentsInChildren<KyBattleGuiResultInfoPlayer>()
        .Select(static row => row.m_txtPlace.Text + (row.IsValid() ? "" : "-")));
}
