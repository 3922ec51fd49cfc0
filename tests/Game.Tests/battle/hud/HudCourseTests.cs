using System.Numerics;

namespace Game.Tests;

/// <summary>What the interface shows in the course of a battle.</summary>
public sealed class HudCourseTests : HudFixture
{
    private static string Clock => KyBattleGuiGameTimeLimit.Instance.m_txtTimeLimit.Text;

    private static KyBattleGuiPlayerName PlateOf(KyBattleHeroControl hero) =>
        KyBattleGuiPlayerNameManager.GetContaintsRootTransform(hero.UserId)!.GetComponentInParent<KyBattleGuiPlayerName>(true)!;

    [Test]
    public void AMatchIsCalledFromItsLastMinuteToItsOutcome()
    {
        Begin(BattleStage.Match(cards: Deck, friends: [], enemies: [new Bot("du00", 1)], seconds: 35));
        List<string> calls = [];
        Battle.Until(() =>
        {
            foreach (Transform call in KyBattleGuiGameCallManager.Instance.Transform.Children)
                if (!calls.Contains(call.Name)) calls.Add(call.Name);
            return calls.Contains("GameCallWinLose(Clone)");
        }, "the outcome is called", 50);

        string[] expected = ["GameCall30Sec", "GameCallCountDdown", "GameCallFinish", "GameCallBattleTransitionL", "GameCallWinLose"];
        Assert.That(calls, Is.EqualTo(expected.Select(static name => name + "(Clone)")));
        Assert.That(Clock, Is.EqualTo("00:00"));
        Assert.That(KyBattleGuiFooter.SlideIn(KyBattleGuiFooter.SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_SCENE), Is.False,
            "nothing brings the cards back");
        Assert.That(KyBattleGuiPlayerNameManager.GetAttributeIconTransformOwner(), Is.Null, "the plates are gone");
    }

    [TestCase(25f, "GameCallCountDdown")]
    [TestCase(59f, "GameCall1min", "GameCall30Sec", "GameCallCountDdown")]
    public void WhoReturnsToABattleIsNotToldOfTheTimeThatHasPassed(float secondsLeft, params string[] expected)
    {
        Begin(BattleStage.Match(cards: Deck, friends: [], enemies: [new Bot("du00", 1)], seconds: 130));
        Battle.Wait(1);
        KyBattleManagerSwitcher.battleManager!.OnPshSyncGameCallback(new() { syncGame = new() { isStarted = true, time = secondsLeft } });
        List<string> calls = [];
        Battle.Until(() =>
        {
            foreach (Transform call in KyBattleGuiGameCallManager.Instance.Transform.Children)
                if (!calls.Contains(call.Name)) calls.Add(call.Name);
            return KyBattleController.GameTimer < 8;
        }, "the end is near", 60);
        Assert.That(calls, Is.EqualTo(expected.Select(static name => name + "(Clone)")));
    }

    [Test]
    public void TheOutcomeIsCalledAlsoWhenTheReportFails()
    {
        Begin(BattleStage.Match(cards: Deck, friends: [], enemies: [new Bot("du00", 1)], seconds: 3));
        Battle.Until(() => KyBattleController.IsReceivedGameEnd, "the match is over");
        Assert.That(KyBattleController.NeedReportResult());
        KyGameStatus.Instance.singleGame = null;
        Battle.Wait(KyBattleGuiController.GetDelayWinLoseOpen() + 0.5f);
        Assert.That(KyBattleGuiGameCallManager.Instance.Transform.Find("GameCallWinLose(Clone)"), Is.Not.Null);
    }

    [Test]
    public void TheBackKeyClosesAMenuThatOutlastedTheBattleAndNotTheResultBelow()
    {
        Begin(BattleStage.Match(cards: Deck, friends: [], enemies: [new Bot("du00", 1)], seconds: 6));
        Battle.Stage.Press(Key.M);
        Battle.Until(static () => BattleStage.Find<KyBattleGuiChallengeResult>() != null && KyBattleGuiResultInfo.IsOpen(), "the result", 60);
        Assert.That(KyConfigMenueWindow.IsOpen());
        Battle.Stage.Press(Key.Escape);
        Battle.Wait(1.5f);
        Assert.That((KyConfigMenueWindow.IsOpen(), BattleStage.Find<KyBattleGuiChallengeResult>() != null), Is.EqualTo((false, true)));
    }

    [Test]
    public void MapAndBandFollowThePlayersSettings()
    {
        Begin();
        float cardHeight = ScreenPoint.AreaOf(Widget("Card1")).Y, clockHeight = ScreenPoint.AreaOf(Widget("Clock")).Y;
        float ringHeight = Widget("TargetRing").AnchoredPosition.Y;
        KyConfigParam.IsMinimapRotate = true;
        KyConfigParam.IsBottomMenuLayoutReverse = true;
        KyConfigParam.BottomMenuOffsetLevel = 2;
        KyConfigParam.TopMenuOffsetLevel = 3;
        KyConfigParam.VandrixOffset = 4;
        KyBattleGuiFooter.Instance.UpdateLayoutLR();
        Battle.Stage.Hold(Key.E, 20);
        Battle.Wait(2);

        Vector3 ahead = KyBattleController.GetBattleCameraTransform()!.Forward;
        Vector3 onMap = BattleStage.Find<KyBattleMinimap>()!.m_transMapPivot.TransformDirection(new Vector3(ahead.X, ahead.Z, 0));
        Assert.That(Maths.Angle(onMap, Vector3.UnitY), Is.LessThan(2), "where the camera looks is up");
        Assert.That(ScreenPoint.AreaOf(Widget("HeroButton")).X, Is.GreaterThan(ScreenPoint.AreaOf(Widget("Card4")).MaxX));
        Assert.That(ScreenPoint.AreaOf(Widget("Card1")).Y, Is.EqualTo(cardHeight + KyConfigParam.BottomMenuOffsetValue / 2).Within(0.1));
        Assert.That(ScreenPoint.AreaOf(Widget("Clock")).Y, Is.EqualTo(clockHeight - KyConfigParam.TopMenuOffsetValue / 2).Within(0.1));

        KyBattlePlayerManager.SwitchIsEnableBattleHeroAiMyself();
        Battle.Step(2);
        Assert.That(Widget("TargetRing").AnchoredPosition.Y, Is.GreaterThan(ringHeight));
        KyConfigParam.VandrixOffset = 10;
        Battle.Step(2);
        Assert.That(Widget("TargetRing").AnchoredPosition.Y, Is.EqualTo(ringHeight));
    }

    [Test]
    public void ThePlayersReportRanksHimAmongHisTeamAndLeavesOutAnEmptySlot()
    {
        BattleStage match = BattleStage.Match(cards: Deck);
        match.Friends.ForEach(static friend => friend.SetIsBattleHeroAiEnable(false));
        Begin(match);
        KyGameStatus.Instance.battleRoom = new KyGameStatus.BattleRoom("room", 1, 0, 0, 0, 0, [], [], [], default, 0, null);
        Owner.m_cardDeckLink!.SetCardReal(3, null);
        Assert.That(FinishRequests.OfPlayer().teamRank, Is.EqualTo(1), "equal scores go by the players' order");

        KyBattlePlayerManager.GetBattlePlayerByUserId(Battle.Friends[0].UserId)!.CaptureLand();
        message.ReqFinishBattle report = FinishRequests.OfPlayer();
        Assert.That((report.teamRank, report.card1!.cardId, report.card4), Is.EqualTo((2, Deck[0], (message.ReqFinishBattle.Card?)null)));
    }

    [Test]
    public void ABannerForAnotherLandDoesNotWaitForOneWhoseCapturerIsUnknown()
    {
        Begin();
        Battle.Lands[0].m_completeGroupId = Battle.Lands[1].m_completeGroupId = (int)EGroupId.Blue;
        Battle.Lands[1].m_lastCapturedHeroLink = Battle.Own;
        Battle.Step(3);
        var banner = (KyBattleGuiCutInStageLandCapture)KyBattleGuiCutInManagerStageLandCapture.Instance.m_cutinList[0];
        Assert.That(banner.m_goRoot.ActiveSelf);
        Assert.That(banner.m_txtStageLandName.Text, Does.EndWith("[B]"));
    }

    [Test]
    public void BannersOfOneSideWaitForEachOther()
    {
        Begin();
        KyBattlePlayer[] enemies = KyBattlePlayerManager.GetEnemyTeamBattlePlayerArray();
        TextLabel name = KyBattleGuiCutInDeathManager.Instance.m_cutinList[1].m_txtUserName;
        KyBattleGuiCutInDeathManager.Play(enemies[0]);
        KyBattleGuiCutInDeathManager.Play(enemies[1]);
        Battle.Wait(KyBattleGuiCutInDeathManager.Instance.m_minVisibleTime - 0.2f);
        Assert.That(name.Text, Is.EqualTo(enemies[0].GetName()));
        Battle.Wait(0.4f);
        Assert.That(name.Text, Is.EqualTo(enemies[1].GetName()).And.Not.EqualTo(enemies[0].GetName()));
    }

    /// <summary>As when the connection has been lost: until the host answers, the hero is a copy.</summary>
    [Test]
    public void TheAutoPlayButtonShowsWhatIsTrueAlsoWhenSomebodyElseHasStoppedTheHero()
    {
        Begin();
        Battle.Stage.Press(Key.P);
        Battle.Own.SetIsBattleHeroAiEnable(false);
        Battle.Stage.Press(Key.P);
        Assert.That(Battle.Own.IsEnableAI);
        Assert.That(Widget("AutoPlayButton").Find("Icon")!.GetComponent<Image>()!.Sprite!.Name, Is.EqualTo("icon_joystick"));
    }

    [Test]
    public void AnArrowPointsToTheEnemyThatHitEvenWhenAnotherIsTheSameHero()
    {
        Begin();
        KyBattleHeroControl attacker = Battle.Enemies[1];
        attacker.Warp(Battle.Own.Transform.Position + Battle.Own.Transform.Right * 5, Quaternion.Identity, true);
        Battle.Step(2);
        KyBattleGuiDamageDirectionManager.EmitDamage(attacker.UserId);
        KyBattleGuiDamageDirection shown =
            KyBattleGuiDamageDirectionManager.Instance.m_damageDirList.Single(static arrow => arrow.m_twTarget.m_goTarget!.ActiveSelf);
        Assert.That(shown.IsTarget(attacker.UserId));
        Assert.That(Maths.DeltaAngle(0, shown.Transform.LocalEulerAngles.Z), Is.EqualTo(-90).Within(20));
    }

    [Test]
    public void PlateAndMapShowAnEnemyUntilItIsInvisible()
    {
        Begin();
        KyBattleHeroControl enemy = Battle.Enemies[0];
        Battle.PlaceBefore(enemy, Battle.Own, 8);
        enemy.Hero.SetHp(enemy.Hero.MaxHp / 2);
        Battle.Wait(0.5f);
        KyBattleGuiPlayerName plate = PlateOf(enemy);
        KyBattleMinimapIcon mark =
            Widget("Minimap").GetComponentsInChildren<KyBattleMinimapIcon>().Single(icon => icon.Target == enemy.Hero);
        Assert.That((plate.m_containtsRoot.ActiveSelf, plate.GetComponent<CanvasGroup>()!.Alpha), Is.EqualTo((true, 1f)));
        Assert.That(plate.m_imgHp.FillAmount, Is.EqualTo(0.5).Within(0.05));

        enemy.Enabled = false;      // a computer player that stands would show itself again
        enemy.Hero.SetInvisible(true);
        Battle.Wait(0.5f);
        Assert.That((mark.SceneObject.ActiveSelf, plate.GetComponent<CanvasGroup>()!.Alpha), Is.EqualTo((false, 0f)));
    }

    [Test]
    public void NearerPlatesCoverFartherOnes()
    {
        Begin();
        Battle.PlaceBefore(Battle.Enemies[0], Battle.Own, 8);
        Battle.Wait(2.1f);
        int[] order =
            [.. new[] { Battle.Enemies[1], Battle.Enemies[0], Battle.Own }.Select(static hero => PlateOf(hero).Transform.SiblingIndex)];
        Assert.That(order, Is.Ordered);
    }

    [Test]
    public void PlatesOfTheEntranceLieApart()
    {
        Begin();
        KyBattleGuiPlayerName[] plates = [.. KyBattleGuiPlayerNameManager.Plates];
        Assert.That(plates, Has.Length.GreaterThan(2));
        for (int i = 0; i < plates.Length; i++)
        {
            plates[i].m_containtsRoot2.Transform.LocalPosition = new Vector3(60 * i, -20 * i, 0);
            KyBattleGuiPlayerName.RaiseAbove([.. plates], i);
        }
        for (int i = 0; i < plates.Length; i++)
            for (int k = 0; k < i; k++)
                Assert.That(plates[i].EntranceArea.Overlaps(plates[k].EntranceArea), Is.False, $"{i} over {k}");
        Assert.That(plates[0].m_containtsRoot2.Transform.LocalPosition, Is.EqualTo(Vector3.Zero), "the nearest one stays");
    }

    [Test]
    public void AFrameThatShowsNothingNewLeavesNothingToTheCollector()
    {
        Begin();
        Down(Key.E);
        Down(Key.D2);
        Battle.Wait(3);
        Assert.That(IsAiming);
        long withHud = FewestBytes();
        KyBattleGuiController.Instance.SceneObject.SetActive(false);
        Assert.That(withHud, Is.EqualTo(FewestBytes()));

        long FewestBytes()
        {
            long fewest = long.MaxValue;
            for (int run = 0; run < 5; run++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread();
                Battle.Step(6);
                fewest = Math.Min(fewest, GC.GetAllocatedBytesForCurrentThread() - before);
            }
            return fewest;
        }
    }

    [Test]
    public void AutoPlayShowsTheRingAndTheSameButtonEndsIt()
    {
        Begin(BattleStage.Match(cards: Deck));
        Flick("AutoPlayButton");
        Assert.That(Battle.Own.IsEnableAI);
        KyBattleVandrixIcon far = BattleStage.Find<KyBattleVandrix>()!.GetIcon(battle.TARGET_TYPE.PLAYER, Battle.Enemies[0].UserId)!;
        Assert.That(far.SceneObject.ActiveInHierarchy);
        Assert.That(far.rectTransform.AnchoredPosition.Length(), Is.InRange(250, 480), "it lies on the ring");

        Flick("AutoPlayButton");
        Assert.That((Battle.Own.IsEnableAI, far.SceneObject.ActiveInHierarchy), Is.EqualTo((false, false)));
    }
}
