namespace Game.Tests;

/// <summary>The colours that effects take from teams and cards, and those that they lend to heroes.</summary>
public sealed class EffectColorTests : EffectFixture
{
    private const string TeamPart = """
        Part | ParticleSystem
          + KyBattleFxTeamColorSettingProperty
              m_settingList[0].Target = .
              m_settingList[0].CustomDataColorList[0] = (RedBloom=#FF8080 RedNonBloom=#800000 DefaultNonBloom=#00FF00)
        """;

    private static Color Hex(string rgb) => YbUtility.StringToRgba(rgb + "FF");

    [TestCase(EGroupId.Red, 2, "800000")]
    [TestCase(EGroupId.Red, 3, "FF8080")]
    [TestCase(EGroupId.Free, 2, "00FF00")]
    public void APartThatIsShownLaterStillTakesItsTeamsColor(EGroupId group, int quality, string expected)
    {
        KyConfigParam.QualityLevel = quality;
        SceneObject part = Make(TeamPart.Replace("Part |", "Part off |"));
        part.GetComponent<KyBattleFxTeamColorSettingProperty>()!.SetTeamColor(group);
        part.SetActive(true);
        Assert.That(part.GetComponent<ParticleSystem>()!.CustomColor1!.ColorMin, Is.EqualTo(Hex(expected)));
    }

    [Test]
    public void TheLobbyRecolorsOnlyWhatBelongsToThePlayer()
    {
        SceneObject own = Make(TeamPart), other = Make(TeamPart);
        own.SendTeamColor(EGroupId.Blue, ownerUserId: 42);
        other.SendTeamColor(EGroupId.Blue, ownerUserId: 7);
        KyLobbyTeamColorChanger.ChangeTeamColor(EGroupId.Red, 42);
        Assert.That(own.GetComponent<ParticleSystem>()!.CustomColor1!.ColorMin.B, Is.Zero);
        Assert.That(other.GetComponent<ParticleSystem>()!.CustomColor1!.ColorMin, Is.EqualTo(Color.Blue));
    }

    [Test]
    public void ASkillTypeColorsItsOwnCopyOfTheNamedMaterialsAndFallsBackToThePlainColor()
    {
        SceneObject effect = Make("""
            Effect off
              + KyBattleFxSkillTypeColorSettingProperty
                  m_settingList[0] = (Target=. TargetMaterialNameInclude=ring)
                  m_settingList[0].SkillTypeValueList[0] = (SkillType=heal ColorValueList=(PropertyName=_Color FireNonBloom=#00000000))
                  m_settingList[0].SkillTypeValueList[1] = (SkillType=heal ColorValueList=(PropertyName=_Color FireNonBloom=#123456))
            """);
        KyConfigParam.QualityLevel = 2;
        MeshRenderer ring = Draw(effect, "big_ring"), smoke = Draw(effect, "smoke");
        Material shared = ring.SharedMaterial!;
        effect.SetActive(true);
        var colors = effect.GetComponent<KyBattleFxSkillTypeColorSettingProperty>()!;

        colors.AdaptProperty(EAttributeType.Fire, "guard");
        Assert.That(ring.Material!.Color, Is.EqualTo(Color.White));
        colors.AdaptProperty(EAttributeType.Fire, "heal");
        Assert.That((ring.Material.Color, smoke.Material!.Color, shared.Color), Is.EqualTo((Color.Red, Color.White, Color.White)));
    }

    [Test]
    public void AControllerPutsItsValueBackAndStaysUnboundWithoutAProperty()
    {
        var material = new Material(Shader.Find("Effect")!) { Color = Color.Green };
        var color = new KyMaterialColorController();
        Assert.That(color.SetMaterial(material, false, null));
        color.SetLerpColor(1.5f, Color.Red, aIsForward: true);
        Assert.That(material.Color, Is.EqualTo(Color.Red));
        color.Dispose();
        Assert.That(material.Color, Is.EqualTo(Color.Green));

        using var number = new KyMaterialPropertyControllerFloat();
        Assert.That(number.SetMaterial((Material?)null, false, "_ColorScale"), Is.False);
        Assert.That(number.SetMaterial(material, false, ""), Is.False);
        Assert.That(number.MaterialLink, Is.Null);
    }

    [Test]
    public void TheAuraKeepsGlowingThroughChangesOfTeamAndQuality()
    {
        KyConfigParam.QualityLevel = 2;
        KyBattleFxHeroExecSkillParam high = new() { SpecialAuraColorRed = Color.Green }, low = new();
        (KyBattleFxHeroExecSkillAura aura, Material body) = Aura(high, low);
        Assert.That(body.GetColor("_OutlineColor"), Is.EqualTo(low.GroupBlueOutlineColor));

        aura.StartAura(false);
        aura.ChangeTeamColor(false);
        Assert.That(body.GetColor("_OutlineColor"), Is.EqualTo(low.SpecialAuraColorRed));
        KyConfigParam.QualityLevel = 4;
        Assert.That(body.GetColor("_OutlineColor"), Is.EqualTo(Color.Green));
        aura.EndAura(false);
        Assert.That((body.GetColor("_OutlineColor"), body.GetFloat("_AuraNoiseMag")), Is.EqualTo((high.GroupRedOutlineColor, 0f)));
    }

    [Test]
    public void TheFlashOfAHeroSkillComesAndGoesEvenWhenItIsBegunAgain()
    {
        var colors = new KyBattleFxHeroExecSkillParam();
        (KyBattleFxHeroExecSkillAura aura, Material body) = Aura(colors, colors);
        Assert.That(aura.ExecHeroSkill());
        Stage.Step(50);
        aura.ExecHeroSkill();
        Stage.Step(45);
        AssertNear(body.GetVector("_AddColor").AsVector3(), colors.SpecialExecHeroColor.ToVector().AsVector3());
        Stage.Step(45);
        Assert.That(body.GetColor("_AddColor"), Is.EqualTo(colors.AddGroupColorBlue));
    }

    [Test]
    public void TheFogComesBackFromTheDuskAlsoWhenTheSceneEndsInIt()
    {
        Color day = SceneLook.FogColor;
        SceneObject dusk = Make("Dusk | KyBattleFxStageBaseColor");
        KyBattleFxStageBaseColor.ExecHeroSkill();
        Stage.Step(25);
        Assert.That(SceneLook.FogColor, Is.EqualTo(Color.Black));
        KyBattleFxStageBaseColor.ExecHeroSkill();
        Stage.Step(70);
        Assert.That(SceneLook.FogColor, Is.EqualTo(day));

        KyBattleFxStageBaseColor.ExecHeroSkill();
        Stage.Step(25);
        EngineObject.DestroyNow(dusk);
        Assert.That(SceneLook.FogColor, Is.EqualTo(day));
    }

    [TestCase("Main | Camera | ColorTable | RenderColorMask maskCamera=Mask\n  Mask | Camera", 270, 480)]
    [TestCase("Main | Camera | ColorTable\n  Mask | Camera | RenderColorMask2 mainCamera=/", 540, 960)]
    public void AMaskIsHandedToTheGradingWhileItIsEnabled(string tree, int width, int height)
    {
        SceneObject camera = Make(tree.Replace("mainCamera=/", "mainCamera=~Main"));
        ColorTable grading = camera.GetComponent<ColorTable>()!;
        Stage.Step(2);
        Assert.That((grading.Mask!.Width, grading.Mask.Height), Is.EqualTo((width, height)));
        camera.GetComponentInChildren<ColorMask>()!.Enabled = false;
        Assert.That(grading.Mask, Is.Null);
    }

    private (KyBattleFxHeroExecSkillAura Aura, Material Body) Aura(KyBattleFxHeroExecSkillParam high, KyBattleFxHeroExecSkillParam low)
    {
        var hero = new SceneObject("Hero");
        MeshRenderer body = Draw(hero, "hero_f", "Hero");
        var aura = hero.AddComponent<KyBattleFxHeroExecSkillAura>();
        aura.SetParam(1, high, low, high, aIsBlueTeam: true);
        Assert.That(aura.ExecHeroSkill(), Is.False, "before its first frame");
        Stage.Step();
        return (aura, body.Material!);
    }
}
