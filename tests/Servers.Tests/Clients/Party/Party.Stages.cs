namespace Servers.Tests.Clients;

// Whole games whose players build stages, and meet in rooms to fight on them.
internal sealed partial class Party
{
    /// <summary>A ready-made ground is saved as it is, named, given the tag "Maze" and published.</summary>
    /// <param name="ground">the name of its pieces' file, such as "harbour"</param>
    public void Publish(Client builder, string name, string ground)
    {
        Walk(builder, """
            tap SNSMenu/StageMaker
            tap StageMakerMenu/Build
            tap Draft(Clone)/Open within 3000
            until Stages/Ground(Clone)
            """);
        Walk(builder, $"""
            tap Stages/{builder.Ask(ground, static file => WholeGame.TitleOfGround(file))}
            tap TopTools/MenuButton within 3000
            tap ConfigMenu/Save
            tap Places/Choose
            tap ButtonOk
            tap TopTools/MenuButton
            tap ConfigMenu/Exit
            tap ButtonOk
            until SelectEditStage/Board within 3000
            wait 40
            tap 270 430
            tap StageDetail/Describe
            tap NameInput
            key Backspace 60
            type {name}
            tap ChooseTags
            tap EditTags/#Maze
            tap EditTags/Submit
            tap EditStageInfo/Save
            tap ButtonOk
            key Escape
            tap StageDetail/Publish
            tap ButtonOk
            tap ConfirmSelectDialog/Right
            until @STAGEMAKER.TX_STAGEMAKER_DIALOG_PUBLISHED_STAGE
            wait 15
            tap ButtonOk
            key Escape
            until SelectEditStage/Board
            wait 20
            key Escape
            until @STAGEMAKER.TX_STAGEMAKER_DIALOG_CONFIRM_RETURN
            wait 15
            tap ButtonOk
            until StageMakerMenu/Rooms within 3000
            """);
    }

    /// <summary>The first player opens a room on a published stage and starts the battle when all are in it.</summary>
    /// <param name="seconds">how long the game lasts</param>
    public void Meet(Client[] players, Client watcher, string stage, int teamSize, int seconds)
    {
        LimitMatch(seconds, players);
        (Client host, Client[] guests) = (players[0], players[1..]);
        Walk(host, $"""
            tap SNSMenu/StageMaker
            tap StageMakerMenu/Search
            tap StageSearch/Word
            type {stage}
            tap StageSearch/Go
            tap Found/{stage}
            tap StageDetail/Play
            tap TeamMembers/Plus until TeamMembers/{teamSize}
            tap OpenRoom
            until CustomRoom/{host.Name}
            """);
        string number = RoomScreens.Type(host.Ask(static () => RoomScreens.Number));
        Walk([.. guests.Append(watcher).Select(guest => (guest, $"""
            tap SNSMenu/StageMaker
            tap StageMakerMenu/Rooms
            {number}
            tap SearchRoom/{(guest == watcher ? "Watch" : "Enter")}
            tap StageDetail/Play
            until CustomRoom/{host.Name}
            """))]);
        Walk(host, "tap CustomRoom/Start");
    }
}
