using Main.Common;

namespace Vandrix;

/// <summary>The choice of tags, for a stage or for a search.</summary>
public sealed class KyStageMakerUiEditTagView : MainContentView
{
    public enum Mode { Edit, Search }

    /// <param name="onUpdateTag">gets what the player has chosen</param>
    public void Ready(Mode mode, List<int>? selectedTags, Action<List<int>>? onUpdateTag) => throw new NotSupportedException();
}
