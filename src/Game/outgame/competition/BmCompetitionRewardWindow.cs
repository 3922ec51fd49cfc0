namespace Main.Windows;

/// <summary>Tells of the gems that competitions have brought.</summary>
public sealed class BmCompetitionRewardWindow : BaseWindow<List<structure.BmCompetitionReward>>;
