using Main.Common;

namespace Main.Competition;

/// <summary>All terms and prizes of a competition.</summary>
public sealed partial class CompeDetailView : MainContentView
{
    public void Ready(CompeTopState aState) => throw new NotSupportedException();
}
