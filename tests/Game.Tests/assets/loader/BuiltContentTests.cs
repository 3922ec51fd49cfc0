namespace Game.Tests;

/// <summary>The game's own content, asked of the loader by the names that the game's code puts together.</summary>
public sealed class BuiltContentTests
{
    private ContentStage _content = null!;

    private Stage Stage => _content.Stage;

    [SetUp]
    public void Begin()
    {
        _content = new ContentStage();
        _content.PublishBuilt();
        EngineObject.Copy(Resources.Load<SceneObject>("system/MasterData")!);
        Stage.Until(static () => KyMasterDataHero.GetById(1010) is not null && KyMasterDataCard.Instance.IsReady() && KyMasterDataReward.Instance.IsReady()
            && KyMasterDataTicket.Instance.IsReady()
                && KyMasterDataChip.Instance.IsReady()
                && KyMasterDataArenaStageInfo.Instance.IsReady(), "the tables are there", 1000);
    }

    [TearDown] public void End() => _content.Dispose();

    private static List<KyMasterDataHeroRecord> Heroes => KyMasterDataHero.GetRecordList();

    private T Wait<T>(IObservable<T> stream)
    {
        Answer<T> answer = _content.Ask(stream);
        Stage.Until(() => answer.IsOver, "it is loaded");
        return answer.Values.Single();
    }

    private T? Load<T>(string name) where T : EngineObject => Wait(YbAssetBundleLoaderEx.LoadAssetAsObservable<T>(name, false));

    private Transform LoadStage()
    {
        Wait(YbAssetBundleLoaderEx.LoadSceneAsObservable(KyMasterDataArenaStageInfo.GetById(1)!.file, LoadSceneMode.Additive));
        return SceneObject.Find("/Stage")!.Transform;
    }

    [Test]
    public void No_two_files_or_folders_would_be_one_on_a_disk_that_ignores_case()
    {
        IEnumerable<string> twins =
            Resources.Folders.SelectMany(static folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            .SelectMany(static file => new[] { file, Path.GetDirectoryName(file)! }).Distinct()
            .GroupBy(static path => path, StringComparer.OrdinalIgnoreCase)
                .Where(static same => same.Count() > 1)
                .Select(static same => same.Key);
        Assert.That(twins, Is.Empty);
    }

    [Test]
    public void What_lies_only_in_bundles_is_found_by_the_loader_alone()
    {
        const string name = "Hero/ui_game_face_nodata";
        Assert.That((Load<Sprite>(name) != null, Resources.Load<Sprite>(name) != null), Is.EqualTo((true, false)));
        Assert.That(LoggedErrors.Take(static _ => true), Has.Count.EqualTo(1), "the published game would not tell");
        using var whole = new WholeContent();
        Assert.That(Resources.Load<Sprite>(name) != null, "tools see it, too");
    }

    [Test]
    public void Every_picture_that_a_row_or_the_code_names_arrives()
    {
        KyMasterDataCard cards = KyMasterDataCard.Instance;
        string?[] names =
        [
            .. Heroes.SelectMany(static hero => new[] { hero.UiGameHero(), hero.UiGameDeck(0), hero.UiManMenu(), hero.UiThumbnail(), hero.UiIcon() }),
            .. cards.GetCardIdList()
                .Append(-5)
                .SelectMany(id => new[] { cards.GetFileById(id), cards.GetSkillCardFileById(id), cards.GetSkillCardHighResoFileById(id) }),
            .. cards.GetAllRecords().SelectMany(card => new[] { card.ImageRarity(), card.ImageRaritySmall(), cards.GetSkillCardBackFileById(card.attr_type, card.star_max), cards.GetSkillCardBackHighResoFileById(card.attr_type, card.star_max) }),
            .. Enum.GetNames<MASTER_REWARD_ID>().Where(static name => name.StartsWith("TYPE_", StringComparison.Ordinal))
                .Select(static name => new KyMasterDataRewardRecord { type = (int)Enum.Parse<MASTER_REWARD_ID>(name), tmr_id = 99 }.Icon()),
            .. Enumerable.Range(0, 6).Select(static grade => new KyMasterDataRewardRecord { type = (int)MASTER_REWARD_ID.TYPE_TMR, tmr_id = grade }.Icon()),
            .. KyMasterDataTicket.GetAllRecords().Select(static ticket => ticket.Image()),
            KyMasterDataArenaStageInfo.GetById(1)!.Banner, KyMasterDataArenaStageInfo.RANDOM_STAGE_IMAGE_PATH, KyMasterDataArenaStageInfo.RANDOM_STAGE_IMAGE_PATH2, "Profile/Icon/ui_pro_icon000",
        ];
        Assert.That(names.Distinct().Where(name => Load<Sprite>(name!) == null), Is.Empty);
    }

    [Test]
    public void Every_hero_stands_on_the_stage_with_its_model_events_and_colliders()
    {
        Transform start = LoadStage().GetComponent<KyStage>()!.m_RespawnPoint1[0];
        foreach (KyMasterDataHeroRecord row in Heroes)
        {
            SceneObject hero = EngineObject.Copy(Load<SceneObject>($"Hero/{row.file}_00")!);
            hero.GetComponent<KyBattleHeroControl>()!.Enabled = false;          // it needs a battle
            hero.Transform.Position = start.Position + new Vector3(0, 0.3f, 0);
            hero.GetComponent<RigidBody>()!.UseGravity = true;          // in a battle the hero brings its own
            Stage.Step(20);
            Assert.That(hero.Transform.Position.Y, Is.EqualTo(start.Position.Y).Within(0.03f), row.file);
            SceneObject model = hero.GetComponent<YbLinkModel>()!.InstancedSceneObject!;
            AnimatorController controller = model.GetComponent<Animator>()!.Controller!;
            Assert.That(controller.Clips.Select(static clip => clip.Name), Is.EquivalentTo(controller.ClipNames), row.file);
            KyBattleHeroAnimation animation = model.GetComponent<KyBattleHeroAnimation>()!;
            Assert.That((animation.m_parameter!.ShortName, animation.m_transHead!.Name, animation.m_transLookAt != null),
                Is.EqualTo((row.file, "Character1_Head", true)));
            Assert.That(hero.GetComponent<KyBattleHeroParam>()!.m_guiNamePosOffset.Y,
                Is.GreaterThan(animation.m_transHead.Position.Y - start.Position.Y + 0.5f), "the name stands above the head");
            KyBattleHeroControl control = hero.GetComponent<KyBattleHeroControl>()!;
            Assert.That(new[] { control.m_colliderDamage!, control.m_colliderAttack!, control.m_dischargeArea! }.Select(static c => (LayerMask.LayerToName(c.SceneObject.Layer), c.IsTrigger)),
                Is.EqualTo([("BattleObj", false), ("Attack", true), ("BattleArea", true)]));
            Assert.That(Wait(YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<AudioClip>($"SE/se_{row.file}_pack", false))!.Select(static clip => clip.Name), Does.Contain($"se_{row.file}_special00"));
            EngineObject.DestroyNow(hero);
        }
    }

    [Test]
    public void Every_hero_at_home_answers_a_touch_and_comes_to_rest()
    {
        foreach ((int i, KyMasterDataHeroRecord row) in Heroes.Index())
        {
            SceneObject hero = EngineObject.Copy(Load<SceneObject>(row.HeroHome(0))!);
            Animator animator = hero.GetComponent<YbLinkModel>()!.InstancedSceneObject!.GetComponent<Animator>()!;
            Assert.That(animator.Controller!.Clips.Select(static clip => clip.Name), Is.EquivalentTo(animator.Controller.ClipNames), row.file);
            Assert.That(hero.GetComponent<Main.World.HeroEventHandler>() != null && hero.GetComponent<Collider>() != null);
            animator.SetTrigger("TrgTouch");
            animator.SetInteger("IntTouchvVriation", i % 5 + 1);
            foreach (string state in new[] { $"Reaction0{i % 5 + 1}", "Idle00" })
                Stage.Until(() => animator.GetCurrentState(0).ShortNameHash == Animator.StringToHash(state), $"{row.file} is in {state}", 100);
        }
    }

    [Test]
    public void The_arena_comes_with_its_lands_starts_ways_and_map()
    {
        KyStage stage = LoadStage().GetComponent<KyStage>()!;
        KyStageLand[] lands = stage.m_LandPoints!.GetComponentsInChildren<KyStageLand>();
        Assert.That(lands.Select(static land => (land.m_Id, (EGroupId)land.m_GroupId)),
            Is.EqualTo([(11, EGroupId.Free), (12, EGroupId.Free), (13, EGroupId.Free), (14, EGroupId.Free), (15, EGroupId.Free)]));
        Assert.That(lands.Where(static land => land.m_captureArea!.m_land != land), Is.Empty);
        Transform[] starts = [.. stage.m_RespawnPoint1, .. stage.m_RespawnPoint2];
        Assert.That(starts.Select(static start => MathF.Round(start.Forward.Z * MathF.Sign(start.Position.Z))),
            Is.EqualTo(Enumerable.Repeat(-1, 6)), "all face the field");
        stage.m_StageRoot!.SetActive(false);            // what is only seen carries nobody
        Stage.Step(2);
        var path = new NavPath();
        foreach (Transform start in starts)
            foreach (KyStageLand land in lands)
                Assert.That(NavMesh.CalculatePath(start.Position, land.Transform.Position + new Vector3(0, 0, 1.5f), -1, path) && path.Status == PathStatus.Complete, $"from {start.Position} to {land.m_Id}");
        MinimapInfo map = stage.m_MinimapInfo;
        var picture = (Texture2D)map.minimap.Single().Texture;
        Assert.That((map.rot, map.blueTeamIconAddRot), Is.EqualTo((0f, 90f)));
        Assert.That(lands.Select(land => IsGround(land.Transform.Position)), Has.All.True);
        Assert.That(IsGround(new Vector3(32, 0, -20)), Is.False, "across from the terrace of B there is only mist");

        bool IsGround(Vector3 place) => picture.Pixels[(int)((1 - place.Z * map.rate.Y) * picture.Height / 2) * picture.Width + (int)((1 + place.X * map.rate.X) * picture.Width / 2)] >> 24 == 255;
    }
}
