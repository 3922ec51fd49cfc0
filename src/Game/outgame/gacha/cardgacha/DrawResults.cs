using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using static Main.CacheData.ObservableMasterData;

namespace Main.Abatar.CardGacha;

/// <summary>What the results of one card and of many have in common.</summary>
internal static class DrawResults
{
    /// <summary>Whether a result can be shown. The flash that has covered the way there goes in any case.</summary>
    /// <param name="fill">runs when all is loaded</param>
    public static IObservable<bool> Prepare(Func<IObservable<Unit>> fill)
    {
        MainControl.Instance.PlayerInfo().UpdateView();
        return Streams.WhenAll(
                Load<KyMasterDataAccount>(), Load<KyMasterDataHero>(), Load<KyMasterDataHeroLevel>(), Load<KyMasterDataCard>(),
                Load<KyMasterDataCardSkill>(), Load<KyMasterDataCardExp>(), Load<KyMasterDataReward>(), Load<KyMasterDataTicket>(),
                LoadText(TEXT_GROUP_INDEX.CARD), LoadText(TEXT_GROUP_INDEX.COMMON), LoadText(TEXT_GROUP_INDEX.MAIN),
                ObservableUserData.GetCard(useCache: true))
            .SelectMany(_ => fill())
            .Select(static _ => true)
            .Finally(static () => HomeTransitionEffect.Instance.HideEffect(-1));
    }

    public static void ShowEnergy(TextLabel plain, TextLabel bonus, CountTextTween total, int energy, int bonusEnergy)
    {
        plain.Text = $"{energy}";
        bonus.Text = $"{bonusEnergy}";
        (total.From, total.To) = (0, energy + bonusEnergy);
        total.Sample(0, finished: false);
        total.PlayFromStart();
    }

    /// <param name="lessExp">as it was with so much less experience</param>
    public static KyMasterDataCardExp.LevelData GrowthOf(structure.CardInfo card, int lessExp = 0) =>
        KyMasterDataCardExp.Instance.GetLevelInfoByExp(card.cardId, card.count, card.exp - lessExp, card.limitBreak);

    public static string RequiredCopies(structure.CardInfo card, KyMasterDataCardExp.LevelData growth) =>
        card.limitBreak < growth.maxLimitBreak ? $"{growth.requireCount}" : "-";
}
