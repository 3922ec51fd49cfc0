using Main.CacheData;

namespace Servers.Tests.Clients;

/// <summary>Whole games show each other the stages that their players have built.</summary>
public sealed class StageScreenTests
{
    [Test]
    public void One_publishes_a_stage_and_another_finds_it_by_a_tag_fights_the_first_on_it_likes_it_and_watches_the_replay()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        foreach (Client client in (Client[])[anna, ben]) client.Do(static () => Workshop.OpenMenu());
        party.Walk(anna, "until StageMakerMenu/Search\nwait 20");
        anna.Do(static () => ObservableMasterData.Load<KyMasterDataStageMakerStage>().Subscribe(
            static _ => Workshop.Open(Workshop.Draft("Windmill pier", 1, 101, 102))));
        party.Walk(anna, """
            tap StageDetail/Publish
            tap ButtonOk
            tap ConfirmSelectDialog/Right
            until @STAGEMAKER.TX_STAGEMAKER_DIALOG_PUBLISHED_STAGE
            wait 15
            tap ButtonOk
            """);

        party.Walk(ben, """
            tap StageMakerMenu/Search
            tap StageSearch/ByTags
            tap EditTags/#Maze
            tap EditTags/Submit
            tap Found/Windmill pier
            tap StageDetail/Play
            tap OpenRoom
            until CustomRoom/Ben
            """);
        party.Walk(anna, $"""
            tap ButtonClose
            tap StageMakerMenu/Rooms
            {RoomScreens.Type(ben.Ask(static () => RoomScreens.Number))}
            tap SearchRoom/Enter
            tap StageDetail/Play
            until CustomRoom/Ben
            wait 30
            """);
        party.Walk(ben, "tap StartAnyway");
        party.Begin([anna, ben]);
        string[] ends = party.PlayToEnd(anna, ben);
        Assert.That(ends[0], Is.EqualTo(ends[1]));
    }
}
