/*
 * Fetches published stages and starts trial battles on player-made ones. Loading asks the server
 * for the stage's info first and then uses the checksum in it to get the stage data. A trial start
 * picks hero, costume and deck, puts them with the stage into KyGameStatus, and only then changes
 * to the game scene.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Vandrix;

// Fighting on player-made stages.
public static partial class KyStageMakerUtility
{
    /// <summary>Who builds without a login.</summary>
    public const int ProvisionalUserId = 1;
    public static string ProvisionalUserName => KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_NEW_BUILDER);

    /// <summary>Gives a published stage once. It fails when there is none, or when it can't be fetched.</summary>
    /// <param name="isForce">also a stage that its builder has hidden</param>
    public static IObservable<(KyStageMakerStageSaveData Data, common.StageMakerClientStageInfo Info)> LoadStageInfoAndStageDataAsync(
        int stageId, bool isForce, bool isCheckCanPublish) =>
        ObservableSocket.Request(new message.ReqSearchPublishCustomStage { customStageId = stageId, isForce = isForce })
            .SelectMany(answer =>
            {
                // Thrown inside SelectMany, this reaches the subscriber as an error of the stream,
                // not the caller of the method.
                common.StageMakerClientStageInfo info = answer.publishCustomStageInfos.FirstOrDefault().ToClientStageInfo()
                    ?? throw new KyStageMakerException("stage not found.");
                return KyStageMakerBattleStageDataManager.Instance
                    .LoadStageDataAsync(stageId, info.stageInfo?.crc ?? "", isCheckCanPublish)
                    .Select(stage => (stage, info));
            });

    /// <summary>
    /// Leads into a battle in which nobody else fights. The home's screens are left first: nobody waits in a room for who is elsewhere.
    /// </summary>
    public static void MoveToTrialScene(
        KyStageMakerStageSaveData stageSaveData, common.StageMakerClientStageInfo clientStageInfo, KyStageMakerDefine.ReturnPlace returnPlace)
    {
        // Decides two things: whether the home's screens must be left first, and which scene the
        // trial game is given to go back to.
        bool isHome = returnPlace == KyStageMakerDefine.ReturnPlace.Main;
        if (KyGameStatus.Instance.IsLocalSaveMode)
        {
            ObservableUserData.User = new structure.User { userId = ProvisionalUserId, name = ProvisionalUserName };
            Start(KyStageMakerDefine.STAGE_MAKER_HERO_ID, 0, FirstDeck());
            return;
        }
        structure.User user = ObservableUserData.User!;
        int costume = ObservableUserData.Hero.Get(user.mainHeroId)?.costumeNo ?? 0;
        // The own deck is looked up in StartWithOwnDeck, after this has answered. If it fails, the
        // error is logged and no battle starts.
        ObservableUserData.GetDeck(true).Subscribe(_ =>
        {
            if (!isHome)
            {
                StartWithOwnDeck();
                return;
            }
            // Input is blocked before the screens close, so nothing can be opened while LeaveAll
            // is still on its way to its callback.
            MainContentViewManager.Instance.SetBlocking(true);
            MainContentViewManager.Instance.LeaveAll(StartWithOwnDeck);
        }, Log.Exception);

        void StartWithOwnDeck() => Start(user.mainHeroId, costume, ObservableUserData.BattleDeck(user.mainDeckNo));

        void Start(int heroId, int costumeNo, structure.BattleDeckInfo deck)
        {
            // The scene change carries nothing but a scene name, so mode, trial game and stage
            // must all be set before it.
            KyGameStatus status = KyGameStatus.Instance;
            status.battleMode = KyGameStatus.EBattleMode.Trial;
            status.trialGame =
                new KyGameStatus.TrialGame(heroId, costumeNo, deck, isHome ? KySceneNameDefine.Main : KySceneNameDefine.StageMaker);
            status.stageMakerStageData.SetData(stageSaveData, clientStageInfo, returnPlace);
            KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
        }
    }

    private static structure.BattleDeckInfo FirstDeck() => new()
    {
        card1 = KyCardUtility.CreateCardInfo(KyStageMakerDefine.INITIAL_CARD_ID_1, 0, 1),
        card2 = KyCardUtility.CreateCardInfo(KyStageMakerDefine.INITIAL_CARD_ID_2, 0, 1),
        card3 = KyCardUtility.CreateCardInfo(KyStageMakerDefine.INITIAL_CARD_ID_3, 0, 1),
        card4 = KyCardUtility.CreateCardInfo(KyStageMakerDefine.INITIAL_CARD_ID_4, 0, 1),
    };
}
