namespace Vandrix;

/// <summary>All about one stage that a player has made.</summary>
public sealed class KyStageMakerUiStageDetailView : Main.Common.MainContentView
{
    /// <summary>Whose stage it is, and what it was opened for.</summary>
    public enum Mode { EditStage, Overwrite, PublishedStage, OtherPlayerStage, DeletePublishedStage }

    /// <summary>Before the screen is shown, and when it shall go back to another stage.</summary>
    public void Ready(Mode mode, StageDetailInfo stageDetailInfo) => throw new NotSupportedException();

    /// <summary>Shows what the screen was made ready for.</summary>
    public void ApplyStageDetailInfo() => throw new NotSupportedException();

    /// <summary>The stage, and what the list that it was opened from knows of it.</summary>
    public sealed class StageDetailInfo
    {
        public common.StageMakerClientStageInfo? ClientStageInfo;

        /// <summary>0: a draft.</summary>
        public int StageId;
        public int CreateUserIconNo, GoodPoint;
        public common.OfficialPlayer CreateUserOfficial;
        public structure.BattleRank CreateUserRank;

        /// <summary>The player keeps the stage, and likes to find it at once.</summary>
        public bool IsSaved, IsFavorite;

        /// <summary>The server no longer has it.</summary>
        public bool IsDeleted;

        /// <summary>Its list is another one than that of the kept stages, and goes on showing it when the player keeps it no longer.</summary>
        public bool Recent;

        public Action? OnClickOverwrite;

        /// <summary>Takes the place of choosing the rules for a battle.</summary>
        public Action? OnClickPlay;

        // For the row that the stage was opened from.
        public Action<bool>? OnChangeSave, OnChangePublish;

        /// <summary>Whether the mark can be set, and whether it is.</summary>
        public Action<bool, bool>? OnChangeFavorite;
        public Action? OnChangeTag;
    }
}
