using System.Numerics;

namespace Game.Tests;

public sealed class StickTests : HudFixture
{
    private Transform _view = null!;
    private (Vector3 Direction, bool IsDash, int Step) _said;

    [SetUp]
    public void Open()
    {
        Begin();
        _view = new SceneObject("View").Transform;
        Stick.SetPivotTransform(_view);
        Stick.SetInputCallback((direction, isDash, step) => _said = (direction, isDash, step));
    }

    [Test]
    public void ADragBeyondTheDeadZoneGivesItsStep()
    {
        foreach ((float x, float y, int step) in new[] { (0f, 10f, -1), (0, 11, 0), (-40, 0, 32), (0, -40, 64), (40, 0, 96) })
        {
            Press("DragArea");
            DragTo(x, y);
            Battle.Wait(step < 0 ? 0 : 0.5f);
            Assert.That((_said.IsDash, _said.Step), Is.EqualTo((false, step)), $"to {x}, {y}");
            Lift();
        }
    }

    [Test]
    public void APressThatRestsDashesAndIsAimedNoFurtherThanToTheSide()
    {
        Press("DragArea");
        Battle.Wait(0.2f);
        Assert.That(_said.IsDash, Is.False);
        Battle.Wait(0.2f);
        Assert.That((_said.IsDash, _said.Step), Is.EqualTo((true, 0)));
        DragTo(100, -100);
        Assert.That((_said.IsDash, _said.Step), Is.EqualTo((true, 96)));
        Lift();
        Assert.That((_said.IsDash, _said.Step), Is.EqualTo((false, -1)));
    }

    [TestCase(0, 40, 0)]
    [TestCase(40, 0, 64)]
    public void OnlyADragAheadKeepsTheViewThatItBeganWith(float x, float y, int stepAfterTurn)
    {
        Press("DragArea");
        DragTo(x, y);
        _view.Rotation = Maths.Euler(0, 90, 0);
        Battle.Step();
        Assert.That(_said.Step, Is.EqualTo(stepAfterTurn));
    }

    [TestCase(KyLanguageDefine.LanguageId.US)]
    [TestCase(KyLanguageDefine.LanguageId.CN_T)]
    public void WhatAHerosActionDoesIsToldInTwoLines(KyLanguageDefine.LanguageId language)
    {
        KyLanguageDefine.LanguageId before = KyLanguageDefine.languageId;
        try
        {
            KyLanguageDefine.languageId = language;
            KyMasterDataText.ReloadAll();
            Battle.Wait(3);
            Battle.Until(static () => BattleStage.Find<KyBattleVandrixOperation>() != null, "the hint is shown");
            TextLabel label = BattleStage.Find<KyBattleVandrixOperation>()!.m_TextList[0].GetComponent<TextLabel>()!;
            float HeightOf(string text)
            {
                Stick.ChangeHeroActionText(text);
                Battle.Step(2);
                return label.PreferredHeight;
            }

            float two = HeightOf("A\nA");
            string[] texts =
            [
                .. from hero in KyMasterDataHero.GetRecordList()
                   select KyMasterDataCardSkill.Instance.GetRecordById(hero.action_id)!.Info(),
            ];
            Assert.That(texts, Has.Length.GreaterThan(60));
            Assert.That(texts.Where(text => HeightOf(text) > two + 1), Is.Empty);
        }
        finally
        {
            KyLanguageDefine.languageId = before;
        }
    }

    [Test]
    public void KeysSayWhatAThumbWould()
    {
        (Key[] Keys, bool IsDash, int Step)[] cases =
        [
            ([Key.W], false, 0), ([Key.W, Key.D], false, 112), ([Key.W, Key.J], false, -1),
            ([Key.Space], true, 0), ([Key.W, Key.A, Key.PadSouth], true, 16),
        ];
        foreach ((Key[] keys, bool isDash, int step) in cases)
        {
            foreach (Key key in keys)
            {
                Down(key);
                Battle.Step(2);
            }
            Assert.That((_said.IsDash, _said.Step), Is.EqualTo((isDash, step)), string.Join(' ', keys));
            Array.ForEach(keys, Up);
            Battle.Step();
            Assert.That((_said.IsDash, _said.Step, Stick.IsDragging), Is.EqualTo((false, -1, false)));
        }
    }

    [Test]
    public void WhenTheGameEndsAPressAHeldWayGoesOnButAnActionDoesNot()
    {
        Down(Key.W);
        Down(Key.Space);
        Battle.Step(2);
        Stick.CancelInput();
        Battle.Wait(0.5f);
        Assert.That((_said.IsDash, _said.Step), Is.EqualTo((false, 0)));
    }

    [Test]
    public void KeysDoNotReachAStickThatIsSwitchedOff()
    {
        Stick.DisableInputArea();
        Down(Key.W);
        Battle.Step(3);
        Assert.That(_said.Step, Is.EqualTo(-1));
        Stick.EnableInputArea(true);
        Battle.Step();
        Assert.That(_said.Step, Is.Zero);
    }
}
