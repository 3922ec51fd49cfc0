/*
 * Loads what the slots need, fills them, and leaves by itself when no finished reward remains.
 * BeforeDisplay serves a fresh visit and BeforeDisplayOnBack a return, while TimeRewardComponent
 * calls RefillOrLeave after a card has been seen.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Main.Sns;

/// <summary>The screen with the player's slots for time rewards.</summary>
public sealed class TimeRewardListView : MainContentView
{
    public TimeRewardSlots m_Contents = null!;

    /// <summary>
    /// Checks the clock too, because a slot view turns only its own TimeRewardItem to OPENED, not
    /// the reward in this list.
    /// </summary>
    private static bool HasFinishedReward => ObservableUserData.TimeReward.List().Exists(
        static reward => reward.state == structure.TimeReward.State.OPENED || reward.EndDate() <= ServerDateTime.Now());

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
            ObservableMasterData.Load<KyMasterDataAccount>(),
            ObservableMasterData.Load<KyMasterDataChip>(),
            ObservableMasterData.Load<KyMasterDataCard>(),
            ObservableMasterData.Load<KyMasterDataCardExp>(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.GACHATEXT),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.CARD),
            ObservableUserData.GetTimeReward(useCache: true))
        .ThenShow(_ =>
        {
            // The lock is static and outlives the slot views; one left set would refuse taps on
            // finished rewards.
            TimeRewardComponent.m_isLock = false;
            SetData();
        });

    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        // Leaving is put off to the next frame, when this call has returned.
        if (HasFinishedReward) SetData();
        else Streams.NextFrame().Subscribe(_ => RefillOrLeave()).BindTo(this);
    }

    public void SetData() => m_Contents.Fill();

    /// <summary>The screen stays while there is more to open.</summary>
    public void RefillOrLeave()
    {
        if (HasFinishedReward) SetData();
        else if (Manager.CurrentView == this) Back();
    }

    protected override void StartStep()
    {
        base.StartStep();
        BtnBack2BtnOther = true;
    }
}
