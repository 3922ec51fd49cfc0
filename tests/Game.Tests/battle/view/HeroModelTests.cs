/*
 * Tests the face textures, body colours and spring bones of heroes on small figures written as
 * text. Begin builds a model whose renderer has a body and a face material, with short blink,
 * damage and lip lists so that the timings can be reckoned in frames. FacesIn steps the stage and
 * records the changes of face, which the blink, hit and speech tests compare with an expected
 * sequence. The spring tests build their own figure or call the angle limit directly.
 */
namespace Game.Tests;

/// <summary>Faces, colours and springs, on a figure that has no more than they need.</summary>
public sealed class HeroModelTests
{
    private const int Calm = 1, Half = 2, Closed = 3, Battle = 4, Glad = 5, Hurt = 8;
    private Stage _stage = null!;
    private SceneObject _model = null!;
    private KyHeroFaceTextureController _face = null!;

    private Material Body => _model.GetComponent<SkinnedMeshRenderer>()!.Materials[0]!;
    private Material Face => _model.GetComponent<SkinnedMeshRenderer>()!.Materials[1]!;

    [SetUp]
    public void Begin()
    {
        _stage = new Stage();
        new SceneObject("Timer").AddComponent<KyGameTimer>();
        _model = EngineObject.Copy(Resources.Read("""
            Model
              + SkinnedMeshRenderer SharedMaterials=[hero, an00_f]
              + KyHeroColorChange
              + KyHeroFaceTextureController
                  m_settingList[0].BlinkElementList = [(1 0.5 0.5), (2 0.1 0.1), (3 0.1 0.1)]
                  m_settingList[0].BattleBlinkElementList = [(4 9 9)]
                  m_settingList[0].DamageFaceList = [(8 0.3 1)]
                  m_settingList[0].LipSettingList = [(a 14), (o 18)]
            """, "Model"));
        _face = _model.GetComponent<KyHeroFaceTextureController>()!;
    }

    [TearDown]
    public void End() => _stage.Dispose();

    /// <summary>
    /// Ids count from 1 and run down a column in fours. Id 2 is one row, an eighth, below the
    /// first; 5 begins the second column; 9 begins the lower half of the first column; 17 begins
    /// the third column.
    /// </summary>
    [TestCase(2, 0, -0.125f)]
    [TestCase(5, 0.25f, 0)]
    [TestCase(9, 0, -0.5f)]
    [TestCase(17, 0.5f, 0)]
    public void A_face_is_a_cell_of_the_face_material_alone(int id, float x, float y)
    {
        _face.SetId(id, 0);
        Assert.That((Face.MainTextureOffset, Body.MainTextureOffset), Is.EqualTo((new Vector2(x, y), Vector2.Zero)));
    }

    /// <summary>
    /// At thirty frames a second Calm lasts 15 frames, then Half, Closed and Half take 3 each. Calm
    /// is back after 24 and the next blink would come at about 39, so 32 frames hold exactly one.
    /// </summary>
    [Test]
    public void It_blinks_there_and_back() => Assert.That(FacesIn(frames: 32), Is.EqualTo([Calm, Half, Closed, Half, Calm]));

    [Test]
    public void A_held_face_outlasts_speech_and_ends_with_a_hit()
    {
        _face.EnableBattle();
        _face.SetId(Glad, 0);
        _face.PlayLipSync(new KyMasterDataSoundVoiceRecord { facial = "ao" }, 1, 0);
        Assert.That(FacesIn(frames: 60), Is.EqualTo([Glad]));
        // The hit takes effect without a step. After 0.3 seconds, about 9 of the 12 frames, the
        // battle face shows and not Glad, so the hit has ended the hold.
        _face.EmitDamage(0);
        Assert.That(FacesIn(frames: 12), Is.EqualTo([Hurt, Battle]));
    }

    [Test]
    public void The_mouth_follows_the_letters_for_as_long_as_the_voice()
    {
        _face.SendFacialDefaultOnce(Glad, 0);
        // Four letters share 0.4 seconds, three frames each. The question mark has no lip setting
        // and brings no face of its own, so 14 simply stays until the o; after the last letter the
        // default face returns.
        _face.PlayLipSync(new KyMasterDataSoundVoiceRecord { facial = "a?oa" }, 0.4f, 0);
        Assert.That(FacesIn(frames: 13), Is.EqualTo([14, 18, 14, Glad]));
    }

    [Test]
    public void The_texture_for_close_ups_comes_back_after_a_temporary_one()
    {
        _face.m_TempFaceTexture = new Texture2D(2, 2);
        _face.m_highResolutionTexture = new Texture2D(2, 2);
        _face.SendFacialTempOn();
        _face.SendFacialTempOff();
        // Switched on between two temporary changes, so the second return must bring back the new
        // texture and not one remembered from the first.
        _face.EnableHighResolution();
        _face.SendFacialTempOn();
        _face.SendFacialTempOff();
        Assert.That(Face.MainTexture, Is.SameAs(_face.m_highResolutionTexture));
    }

    [Test]
    public void Frost_covers_a_faded_colour_and_gives_it_back()
    {
        _stage.Step();
        KyHeroColorChange colors = _model.GetComponent<KyHeroColorChange>()!;
        Color shade = Body.GetColor("_SColor");
        colors.SetColor(new Color(1, 0, 0), 1, 0.2f, false);
        // Frost sets in before the 0.2 second fade to red has advanced. The fade's result must
        // still be there after the thaw, and the shadow colour must be the one read at the start.
        colors.SetFreezeEnabled(true, false);
        _stage.Step(16);
        Assert.That(Body.GetColor("_SColor").B, Is.EqualTo(colors.freezeColorSet.ShadowColor.B).Within(1e-4));
        colors.SetFreezeEnabled(false, false);
        _stage.Step(16);
        Assert.That((Body.Color, Body.GetColor("_SColor")), Is.EqualTo((new Color(1, 0, 0), shade)));
    }

    /// <summary>
    /// Without a ball the tip hangs almost straight down. With one it rests 0.55 from the ball's
    /// centre, the sum of both radii; on a bone of length 1 that puts it near X 0.53 and Y -0.85,
    /// inside both tolerances.
    /// </summary>
    [TestCase(false, 0.05f)]
    [TestCase(true, 0.5f)]
    public void A_spring_sinks_until_it_hangs_or_rests_on_a_ball(bool hasBall, float reach)
    {
        SceneObject figure = EngineObject.Copy(Resources.Read($"""
            Figure | SpringManager springBones=[Bone]
              Bone | SpringBone child=Tip boneAxis=(1,0,0) stiffnessForce=0 dragForce=0.3 radius=0.1 colliders=[{(hasBall ? "/Ball" : "")}]
                Tip at 1,0,0
              Ball at 0,-1,0 | SpringCollider radius=0.45
            """, "Figure"));
        // Many rounds at once let the spring come to rest, so the check does not depend on its
        // swinging.
        figure.GetComponent<SpringManager>()!.Stabilize(200);
        _stage.Step();
        Vector3 tip = figure.Transform.Find("Bone/Tip")!.Position;
        Assert.That(tip.X, Is.EqualTo(reach).Within(0.06));
        Assert.That(tip.Y, Is.LessThan(-0.8f));
    }

    /// <summary>
    /// Angles are compared as signed values and returned within 0 to 360: 350 counts as -10 and
    /// passes, 300 counts as -60, is held at -30 and comes back as 330. Equal limits pin the angle.
    /// </summary>
    [TestCase(350, -30, 30, 350)]
    [TestCase(40, -30, 30, 30)]
    [TestCase(300, -30, 30, 330)]
    [TestCase(40, 10, 10, 10)]
    public void A_spring_keeps_within_its_angles(float angle, float min, float max, float limited) =>
        Assert.That(SpringBone.LimitAxis(angle, min, max, SpringBone.LIMIT_TYPE.LOCAL180), Is.EqualTo(limited).Within(0.001));

    /// <summary>The faces that show from now on, each once for as long as it lasts.</summary>
    private List<int> FacesIn(int frames)
    {
        // The face already showing is the first entry, so an expected list begins with the state
        // before the first step.
        List<int> faces = [_face.GetId(0)];
        for (int i = 0; i < frames; i++)
        {
            _stage.Step();
            if (_face.GetId(0) != faces[^1]) faces.Add(_face.GetId(0));
        }
        return faces;
    }
}
