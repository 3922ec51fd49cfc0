namespace Vandrix;

public sealed partial class KyStageMakerUiStageDetailView
{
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

        /// <summary>It comes from another list than that of the kept stages, which goes on showing it when it is kept no longer.</summary>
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
