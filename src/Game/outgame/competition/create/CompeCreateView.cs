using Main.Common;

namespace Main.Competition;

/// <summary>The form for a competition of one's own.</summary>
public sealed partial class CompeCreateView : MainContentView
{
    public void Ready(List<CompeInfoItem> aCompeInfoList, structure.MaintenanceData? aMaintenanceData) => throw new NotSupportedException();
}
