using Main.Common;

namespace Vandrix;

/// <summary>The lounge without any panel over it.</summary>
public sealed class KyLobbyGuiDummyRootView : MainContentView
{
    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
    }
}
