namespace Vandrix;

/// <summary>All about one stage that a player has made.</summary>
public sealed class KyStageMakerUiStageDetailView : Main.Common.MainContentView
{
    /// <summary>Whose stage it is, and what it was opened for.</summary>
    public enum Mode { EditStage, Overwrite, PublishedStage, OtherPlayerStage, DeletePublishedStage }

    /// <summary>The stage, and what the list that it was opened from knows of it.</summary>
    public sealed class StageDetailInfo
    {
        public common.StageMakerClientStageInfo? ClientStageInfo;
        public int StageId, CreateUserIconNo, GoodPoint;
        public common.OfficialPlayer CreateUserOfficial;
        public structure.BattleRank CreateUserRank;
        public bool IsSaved, IsFavorite;
        public Action? OnClickOverwrite, OnClickPlay;
    }

    public void Ready(Mode mode, StageDetailInfo stageDetailInfo) => throw new NotSupportedException();

    /// <summary>Shows the stage that the screen was made ready for.</summary>
    public void ApplyStageDetailInfo() => throw new NotSupportedException();
}
