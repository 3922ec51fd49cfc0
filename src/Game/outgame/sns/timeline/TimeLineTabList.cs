using Main.Common;

namespace Main.Sns.Follow;

/// <summary>The tabs of the time lines.</summary>
public sealed class TimeLineTabList : FixedListPanel<TimeLineTab, TimeLineTabItem>;
