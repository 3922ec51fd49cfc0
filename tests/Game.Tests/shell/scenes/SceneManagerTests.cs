using System.Reactive.Linq;

namespace Game.Tests;

/// <summary>The way from one scene to the next, and the transition that hides it.</summary>
public sealed class SceneManagerTests
{
    private Stage _stage = null!;
    private KySceneManager _scenes = null!;
    private EMTransition _transition = null!;
    private readonly TestScenes _source = new();

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        KyTimer.Init();
        Scenes.Sources.Insert(0, _source);
        _source.Built.Clear();
        Open("First");
        _scenes = KySceneManager.Instance;
        _transition = _scenes.transition!;
        _scenes.m_texTransitionPattern = [new Texture2D(1, 1), new Texture2D(1, 1)];
        _scenes.m_matTransitionMode = [new Material(Shader.Find("UI/Transition")!), new Material(Shader.Find("UI/Transition")!)];
        _transition.ChangeMaterial(_scenes.m_matTransitionMode[0]);
    }

    [TearDown]
    public void End()
    {
        KyTimer.ResumeTime();
        KyTimer.Init();
        Scenes.Sources.Remove(_source);
        _stage.Dispose();
    }

    private void Open(string scene)
    {
        Scenes.Load(scene);
        _stage.Step(2);
    }

    private void Until(string scene) => _stage.Until(() => Scenes.Active.Name == scene, scene);

    [Test]
    public void Scene_changes_behind_a_covered_picture()
    {
        var told = new List<string>();
        _scenes.OnTransitionCompleteClose += () => told.Add("closed");
        KyGameTimer.System.timeScale = 0.5f;
        _scenes.ChangeSceneWithCloseTransitionBlack("Second", false);
        _stage.Step(15);
        Assert.That(_scenes.IsClosing() && _scenes.m_transitionCanvas!.ActiveSelf);
        Assert.That(_transition.threshold, Is.EqualTo(0.5f).Within(0.03f));
        _stage.Until(_scenes.IsClosed, "covered", 31);
        Assert.That((Scenes.Active.Name, Time.Scale, _transition.threshold), Is.EqualTo(("EmptyScene", 1f, 0f)));
        _stage.Step(2);
        Assert.That((Scenes.Active.Name, _scenes.GetPrevSceneName(), _scenes.IsClosed()), Is.EqualTo(("Second", "First", true)));
        _scenes.PlayOpenTransition(false);
        _stage.Until(_scenes.IsOpened, "clear", 32);
        Assert.That((_scenes.m_transitionCanvas!.ActiveSelf, _transition.threshold), Is.EqualTo((false, 1f)));
        Assert.That(told, Is.EqualTo(new[] { "closed" }));
    }

    [Test]
    public void Managers_outlive_scenes_and_are_never_doubled()
    {
        float behind = KyGameTimer.System.time - KyGameTimer.Game.time;
        _scenes.SetStateBlackOut();
        _scenes.ChangeSceneWithCloseTransition("Second", false);
        Until("Second");
        _stage.Step(3);
        List<KySceneManager> managers = SceneObject.FindAll<KySceneManager>(includeInactive: true);
        Assert.That(managers, Is.EqualTo(new[] { _scenes }));
        Assert.That(KyGameTimer.System.time - KyGameTimer.Game.time, Is.EqualTo(behind).Within(0.01f), "one timer has moved the clocks");
    }

    [Test]
    public void Of_two_scenes_asked_for_at_once_only_the_last_one_loads()
    {
        _scenes.SetStateBlackOut();
        _scenes.ChangeSceneWithCloseTransition("Second", false);
        _stage.Step();
        _scenes.ChangeSceneWithCloseTransition("Third", false);
        Until("Third");
        _stage.Step(4);
        Assert.That(_source.Built, Is.EqualTo(new[] { "First", "EmptyScene", "Third" }));
        Assert.That(_scenes.GetPrevSceneName(), Is.EqualTo("First"));
    }

    /// <summary>As when the session ends while a battle is about to open.</summary>
    [Test]
    public void Scene_that_is_asked_for_without_a_transition_replaces_one_that_waits_for_its_own()
    {
        _scenes.ChangeSceneWithCloseTransitionBlack("Second", false);
        _stage.Step(10);
        _scenes.LoadScene("Third");
        _stage.Step(70);
        Assert.That(_source.Built, Is.EqualTo(new[] { "First", "EmptyScene", "Third" }));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void Scene_can_be_left_while_time_stands_still(bool isStopped)
    {
        if (isStopped) KyGameTimer.StopTime();
        else KyGameTimer.System.timeScale = 0;
        using IDisposable lesson = Streams.EveryFrame
            .Where(_ => isStopped && Scenes.Active.Name == "First")
            .Subscribe(static _ => KyGameTimer.StopTime());
        _scenes.ChangeSceneWithCloseTransitionWhite("Second", false);
        Until("Second");
        Assert.That((Time.Scale, KyGameTimer.IsStopTime), Is.EqualTo((1f, false)));
        Assert.That(_transition.GetComponent<RawImage>()!.Color, Is.EqualTo(Color.White));
    }

    [Test]
    public void Picture_stays_covered_when_a_scene_is_left_while_it_closes_after_a_quick_match()
    {
        KyGameTimer.System.timeScale = 3;
        _stage.Step(60);
        KyGameTimer.System.timeScale = 1;
        _scenes.PlayCloseTransition();
        _stage.Step(15);
        float before = _transition.threshold;
        _scenes.ChangeSceneWithCloseTransitionBlack("Second", false);
        _stage.Step(2);
        Assert.That(_transition.threshold, Is.LessThan(before));
    }

    [Test]
    public void Scene_can_be_left_though_a_lesson_stops_the_time_after_that_was_asked()
    {
        _scenes.ChangeSceneWithCloseTransitionWhite("Second", false);
        _stage.Step(5);
        using IDisposable lesson = Streams.EveryFrame
            .Where(_ => Scenes.Active.Name == "First")
            .Subscribe(static _ => KyGameTimer.StopTime());
        Until("Second");
    }

    [Test]
    public void Scene_that_is_being_left_cannot_hold_the_player_back()
    {
        _scenes.ChangeSceneWithCloseTransitionBlack("Second", false);
        _stage.Step(10);
        _scenes.SetStateOpened();
        _scenes.SetStateBlackOut();
        _scenes.PlayOpenTransition(false);
        Until("Second");
        Assert.That(_scenes.IsClosed() && !_scenes.IsLeaving);
    }

    [Test]
    public void Transition_without_a_duration_ends_within_the_call()
    {
        _scenes.SetDuration(-1);
        _scenes.ChangeSceneWithCloseTransition("Second", false);
        Assert.That(_scenes.IsClosed());
        Until("Second");
        _scenes.PlayOpenTransition(false);
        Assert.That(_scenes.IsOpened());
    }

    [Test]
    public void Picture_can_be_covered_again_as_soon_as_it_is_clear()
    {
        void Again()
        {
            _scenes.OnTransitionCompleteOpen -= Again;
            _scenes.PlayCloseTransition();
        }

        _scenes.SetStateBlackOut();
        _scenes.OnTransitionCompleteOpen += Again;
        _scenes.PlayOpenTransition(false);
        _stage.Step(2);
        _stage.Until(_scenes.IsClosed, "covered again", 64);
    }

    [Test]
    public void Streams_tell_when_the_picture_is_covered_and_clear()
    {
        var told = new List<string>();
        _scenes.PlayCloseTransitionWhiteAsObservable().Subscribe(_ => told.Add("covered"), () => told.Add("end"));
        _stage.Step(28);
        Assert.That(told, Is.Empty);
        _stage.Step(4);
        KyGameTimer.StopTime();
        _scenes.PlayOpenTransition(true);
        IObservable<System.Reactive.Unit> opening = _scenes.PlayOpenTransitionAsObservable();
        _stage.Step(32);
        opening.Subscribe(_ => told.Add("clear"));
        Assert.That(told, Is.EqualTo(new[] { "covered", "end", "clear" }));
    }

    [Test]
    public void Unknown_patterns_and_materials_change_nothing()
    {
        _scenes.SetTransitionId(1);
        _scenes.SetTransitionId(2);
        _scenes.SetTransitionType(KySceneManager.ETransitionType.Dot);
        _scenes.SetTransitionType((KySceneManager.ETransitionType)2);
        Assert.That((_scenes.TransitionId, _scenes.TransitionType), Is.EqualTo((1, KySceneManager.ETransitionType.Dot)));
        Material shown = _transition.GetComponent<RawImage>()!.Material!;
        Assert.That(shown, Is.SameAs(_scenes.m_matTransitionMode[1]));
        Assert.That(shown.GetTexture("_Gradation"), Is.SameAs(_scenes.m_texTransitionPattern[1]));
    }

    [Test]
    public void Play_to_and_fro_never_ends()
    {
        SceneObject cover = EngineObject.Copy(Resources.Read("Cover | RawImage | EMTransition m_pingPong=true m_duration=0.1"));
        EMTransition transition = cover.GetComponent<EMTransition>()!;
        bool isOver = false;
        transition.onTransitionComplete.Add(() => isOver = true);
        var seen = new List<float>();
        for (int i = 0; i < 12; i++)
        {
            _stage.Step();
            seen.Add(transition.threshold);
        }
        Assert.That((seen.Max() > 0.6f, seen.Min() < 0.4f, isOver), Is.EqualTo((true, true, false)));
    }

    /// <summary>Scenes that bring the managers along, and something of their own.</summary>
    private sealed class TestScenes : ISceneSource
    {
        public List<string> Built { get; } = [];

        public IReadOnlyList<SceneObject>? Build(string name)
        {
            Built.Add(name);
            if (name == "EmptyScene") return [];
            return
            [
                Resources.Read("""
                    StaticSystem | KyStaticSystem
                      Timer | KyGameTimer
                      SceneManager
                        + KySceneManager
                            transition = Transition/Cover
                            m_transitionCanvas = Transition
                        Transition off | Canvas
                          Cover StretchAll | RawImage
                            + EMTransition m_playOnAwake=false
                                onTransitionComplete += /SceneManager:KySceneManager.OnTransitionComplete
                    """),
            ];
        }

        public bool Has(string name) => Build(name) is not null;
        public int BuildIndexOf(string name) => 0;
    }
}
