namespace Main.Sns.Follow;

public sealed class TimeLineView : Main.Common.MainContentView
{
    public void ReadyGuildTimeLine(structure.Guild? aTargetGuild) => throw new NotSupportedException();
}
