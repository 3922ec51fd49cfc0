using Main.Common;

namespace Vandrix;

/// <summary>A published stage in a list. A tap leads to all about it.</summary>
public sealed class KyStageMakerUiSelectPublishStageComponent : CustomListViewItem<KyStageMakerUiSelectPublishStageItem>
{
    public override void SetData(KyStageMakerUiSelectPublishStageItem item) => throw new NotSupportedException();
}
