namespace Game.Tests;

/// <summary>Assets that many ask for.</summary>
public sealed class ResourceCacheTests
{
    private TableStage _stage = null!;
    private readonly KyResourceCache _cache = new();

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End()
    {
        _cache.Dispose();
        _cache.InitializeDisposeFinalizePattern();
        _stage.Dispose();
    }

    private void Load(string path, bool isLocal, Action<EngineObject?> callback) =>
        _cache.LoadAsync<KyMasterDataTextList>(path, isLocal, callback);

    [TestCase(true)]
    [TestCase(false)]
    public void Everybody_gets_the_same_object_in_turn(bool isLocal)
    {
        _stage.Put("MasterData/a", new KyMasterDataTextList());
        var got = new List<(int, EngineObject?)>();
        Load("MasterData/a", isLocal, o => got.Add((1, o)));
        Load("MasterData/a", isLocal, o => got.Add((2, o)));
        _stage.Step(3);
        Load("MasterData/a", isLocal, o => got.Add((3, o)));
        Assert.That(got, Has.Count.EqualTo(2));
        _stage.Step();
        Assert.That(got, Is.EqualTo(new[] { (1, got[0].Item2), (2, got[0].Item2), (3, got[0].Item2) }));
        Assert.That(got[0].Item2, Is.InstanceOf<KyMasterDataTextList>());
        Assert.That((_cache.Unload("MasterData/a"), _cache.Unload("MasterData/a")), Is.EqualTo((true, false)));
    }

    [Test]
    public void The_answer_comes_in_the_frame_in_which_the_load_ends()
    {
        _stage.Put("MasterData/a", new KyMasterDataTextList());
        var frames = new List<int>();
        ObservableResources.LoadAsset<KyMasterDataTextList>("MasterData/a").Subscribe(_ => frames.Add(Time.FrameCount));
        Load("MasterData/a", true, _ => frames.Add(Time.FrameCount));
        _stage.Step(3);
        Assert.That(frames, Is.EqualTo(new[] { frames[0], frames[0] }));
    }

    [Test]
    public void Missing_asset_is_looked_for_again_and_one_failing_caller_costs_the_others_nothing()
    {
        int answers = 0;
        void Retry(EngineObject? found)
        {
            answers++;
            if (found == null) Load("MasterData/b", true, Retry);
        }

        Load("MasterData/b", true, _ => throw new InvalidOperationException("broken"));
        Load("MasterData/b", true, Retry);
        Assert.That(() => _stage.Step(3), Throws.InvalidOperationException.With.Message.Contains("broken"));
        Assert.That(answers, Is.Positive);
        _stage.Put("MasterData/b", new KyMasterDataTextList());
        _stage.Step(5);
        int found = answers;
        _stage.Step(5);
        Assert.That(answers, Is.EqualTo(found));
    }

    [Test]
    public void Nobody_hears_of_a_load_after_the_end()
    {
        _stage.Put("MasterData/a", new KyMasterDataTextList());
        bool isHeard = false;
        Load("MasterData/a", true, _ => isHeard = true);
        _cache.Dispose();
        _stage.Step(3);
        Assert.That(isHeard, Is.False);
    }
}
