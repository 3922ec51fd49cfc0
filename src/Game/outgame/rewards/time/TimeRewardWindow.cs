/*
 * Puts the slot views over whatever screen is open, and fills them anew from the player's data
 * before it opens.
 */
using Main.Common;

namespace Main.Windows;

/// <summary>The slots for time rewards over another screen.</summary>
public sealed class TimeRewardWindow : BaseWindow<VoidItem>
{
    public Sns.TimeRewardSlots m_Contents = null!;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(VoidItem item) => m_Contents.Fill();
}
