using Main.Sns.RewardBox;
using Vandrix;
using static Vandrix.MASTER_REWARD_ID;

namespace Game.Tests;

public sealed class ReceiptSummaryTests
{
    private static KyMasterDataRewardRecord Reward(MASTER_REWARD_ID type, int value) => new() { type = (int)type, value = value };

    [Test]
    public void Rewards_are_summed_by_type_and_told_in_the_order_of_the_types()
    {
        using var stage = new EconomyStage();
        stage.Texts(TEXT_GROUP_INDEX.MAIN, "TX_MAIN_REWARD_ACCEPTED=Got\n", "TX_MAIN_REWARD_BITMONEY={0} gems\n",
            "TX_MAIN_REWARD_CARD=cards ", "TX_MAIN_REWARD_ICON=icons ");
        stage.Texts(TEXT_GROUP_INDEX.COMMON, "TX_COMMON_FREE_MEDAL=medals");
        string summary = ReceiptSummary.Of(
        [
            Reward(TYPE_ICON, 104), Reward(TYPE_CARD, 3000), Reward(TYPE_MONEY, 100), Reward(TYPE_PAID_MONEY, 7), Reward(TYPE_MONEY, 50),
            Reward(TYPE_FREE_MEDAL, 1500),
        ]);
        Assert.That(summary, Is.EqualTo("Got\n150 gems\ncards 3,000\nicons 1\nmedals x 1,500\n"));
    }
}
