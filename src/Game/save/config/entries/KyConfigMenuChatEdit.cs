using Main;
using Main.Account;

namespace Vandrix;

/// <summary>Leads to the screen on which the player chooses his chat phrases, in the home scene.</summary>
public sealed class KyConfigMenuChatEdit : YbComponent
{
    public void ShowPhraseSlotView()
    {
        if (MainControl.IsValid) AccountControl.Instance.phraseSlotView.Show();
    }
}
