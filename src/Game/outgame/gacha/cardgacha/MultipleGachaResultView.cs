/*
 * Shows the result of a draw of several cards. BeforeDisplay reads the request and the response
 * from MainViewArgs, so both must be set, and fills the energy totals, the tiles and the button
 * for another draw. On the way back from another view UpdateData renews the items and refreshes
 * the tiles.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Abatar.CardGacha;

/// <summary>All cards of a draw side by side, and a button that makes the same draw again.</summary>
public sealed class MultipleGachaResultView : BasePlayGachaView
{
    public MultipleGachaCardPanel panel = null!;
    public TextLabel txtAddBattleExp = null!, txtAddBonusBattleExp = null!;
    public CountTextTween twnAddTotalBattleExp = null!;
    public Button btnAgain = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => DrawResults.Prepare(() =>
    {
        MainViewArgs args = MainViewArgs.Instance;
        args.ShowCardImage = args.HideCardImage = true;
        ResPlayCardGacha draw = args.ResPlayCardGacha!;
        // Only as many bonuses as there are cards are summed: 2 cards with bonuses of 5, 5 and 7
        // give 10.
        int bonus = draw.addBattleExpPrime.Take(draw.forEffect.Count).Sum();
        DrawResults.ShowEnergy(txtAddBattleExp, txtAddBonusBattleExp, twnAddTotalBattleExp, draw.addBbattleExp.Sum(), bonus);
        panel.SetData(draw);
        KyMasterDataCardGachaRecord gacha = KyMasterDataCardGacha.GetRecordById(args.ReqPlayCardGacha!.gachaId)!;
        // Judged by the state that came back with the draw, so a gacha whose window this draw has
        // closed offers no repeat.
        btnAgain.SceneObject.SetActive(PlayWindow.Of(gacha, draw.gachaInfo, ServerDateTime.Now()).IsOpen);
        return Observable.Return(Unit.Default);
    });

    public override void BeforeDisplayOnBack(MainContentView? preview) => UpdateData();

    /// <summary>The cards may have grown meanwhile.</summary>
    public void UpdateData()
    {
        foreach (MultipleGachaCardItem item in panel.DataSource)
        {
            item.ownCardInfo = ObservableUserData.Card.Get(item.cardInfo.cardId)!;
            item.after = DrawResults.GrowthOf(item.ownCardInfo);
        }
        // The items are renewed first, because the tiles read from them.
        panel.ForEachComponent(static tile => tile.SetData(tile.Item));
    }

    protected override void StartStep()
    {
        base.StartStep();
        btnAgain.OnClickUnique(_ => PlayCardGacha(MainViewArgs.Instance.ReqPlayCardGacha!)).BindTo(this);
    }
}
