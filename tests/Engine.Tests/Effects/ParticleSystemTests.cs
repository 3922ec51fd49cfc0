/*
 * Checks particle systems by their results: how many particles live, where they are, and how large
 * and in which colour they are drawn. Make turns a line of settings into a template and copies it;
 * the copy plays by itself once the stage steps. A step is a thirtieth of a second, so expected
 * counts follow from rate, time and bursts. Drawing is checked without a picture, by letting the
 * renderer add to a list of the test's own.
 */
using Engine.Testing;

namespace Engine.Tests;

public sealed class ParticleSystemTests
{
    /// <summary>
    /// A parent puts the copy below another system, which then takes it along in Simulate and Play.
    /// </summary>
    private static ParticleSystem Make(string settings, Transform? parent = null)
    {
        SceneObject template = Resources.Read($"Fx | ParticleSystem {settings} | ParticleRenderer");
        return EngineObject.Copy(template, parent).GetComponent<ParticleSystem>()!;
    }

    [Test]
    public void A_template_sets_it_as_authors_write_it()
    {
        using var stage = new Stage();
        SceneObject template = Resources.Read("""
            fx_ring
              + ParticleSystem Duration=0.6 Loop=false StartLifetime=0.5 StartSize=1..1.4 Rate=0 Burst=(0 12)
                  SizeOverLifetime = [(0 0.2) (0.3 1) (1 0)]
                  ColorOverLifetime = [0 #FFFFFFFF, 1 #FFFFFF00]
                  Bursts[1] = (0.3 2..4)
                  SubEmitterList = [(Sparks Death)]
                  CustomColor1 = (#FF0000 #00FF00)
              Sparks | ParticleSystem Burst=(0 3)
            """);
        ParticleSystem system = EngineObject.Copy(template).GetComponent<ParticleSystem>()!;
        Assert.That((system.Duration, system.Loop, system.StartSize.ConstantMin, system.StartSize.ConstantMax),
            Is.EqualTo((0.6f, false, 1f, 1.4f)));
        // Burst fills the first entry and Bursts[1] the one behind it; a single number such as 12
        // becomes both minimum and maximum.
        Assert.That(system.Bursts.Select(static b => (b.Time, b.Count!.ConstantMin, b.Count.ConstantMax)),
            Is.EqualTo(new[] { (0f, 12f, 12f), (0.3f, 2f, 4f) }));
        // 0.15 is halfway between the keys at 0 and 0.3, so the size is halfway between 0.2 and 1.
        Assert.That(system.SizeOverLifetime!.Evaluate(0.15f, 0), Is.EqualTo(0.6f).Within(1e-4f));
        // The name must lead to the child of the copy, not to that of the template.
        Assert.That(system.SubEmitterList[0].System, Is.SameAs(system.Transform.Find("Sparks")!.GetComponent<ParticleSystem>()));
        Assert.That(system.CustomColor1!.ColorMax, Is.EqualTo(Color.Green));
    }

    [Test]
    public void A_stopped_system_lives_until_its_last_particle_is_gone()
    {
        using var stage = new Stage();
        ParticleSystem system = Make("Duration=1 StartLifetime=0.5 Rate=0 Burst=(0 12)");
        stage.Step();
        Assert.That((system.ParticleCount, system.IsPlaying), Is.EqualTo((12, true)));
        system.Stop();
        // A life of 0.5 s is 15 frames. After 1 + 13 frames the particles are 0.47 s old and keep
        // the stopped system alive; two more frames take them past their end.
        stage.Step(13);
        Assert.That((system.IsAlive(), system.IsStopped, system.ParticleCount), Is.EqualTo((true, false, 12)));
        stage.Step(2);
        Assert.That((system.IsAlive(), system.IsStopped, system.ParticleCount), Is.EqualTo((false, true, 0)));
        system.Play();
        stage.Step();
        Assert.That(system.ParticleCount, Is.EqualTo(12));
    }

    /// <summary>
    /// The run lasts one second and a life of 100 s lets nothing die, so the count is the number of
    /// births. A burst at 0.2 in a loop of 0.5 s comes at 0.2 and 0.7, which makes 8; (0 4 3 0.25)
    /// brings 4 at 0, 0.25 and 0.5, which makes 12. The tolerance of 1 covers births at the edge of
    /// a frame.
    /// </summary>
    [TestCase("Rate=30", 30)]
    [TestCase("Rate=7", 7)]
    [TestCase("Rate=30 Emission=false", 0)]
    [TestCase("Rate=30 Duration=0.5 Loop=false", 15)]
    [TestCase("Rate=30 StartDelay=0.5", 15)]
    [TestCase("Rate=30 SimulationSpeed=2", 60)]
    [TestCase("Rate=30 MaxParticles=9", 9)]
    [TestCase("Rate=0 Burst=(0.2 4) Duration=0.5", 8)]
    [TestCase("Rate=0 Burst=(0 4 3 0.25) Duration=2", 12)]
    [TestCase("Rate=0 RateOverDistance=2", 20)]
    public void A_second_brings_as_many_particles_as_the_settings_say(string settings, int count)
    {
        using var stage = new Stage();
        ParticleSystem system = Make("StartLifetime=100 " + settings);
        for (int i = 0; i < 30; i++)
        {
            // Thirty moves of a third make a way of 10, from which RateOverDistance=2 brings 20.
            system.Transform.Position += new Vector3(0, 0, 10 / 30f);
            stage.Step();
        }
        Assert.That(system.ParticleCount, Is.EqualTo(count).Within(1));
    }

    [Test]
    public void Particles_of_the_world_stay_behind_and_are_born_all_along_the_way()
    {
        using var stage = new Stage();
        ParticleSystem world = Make("Rate=300 StartLifetime=9 Space=World"), local = Make("Rate=300 StartLifetime=9");
        stage.Step();
        // The first step has already borne particles at the start; they would spoil the count and
        // the spacing after the jump.
        world.Clear();
        local.Clear();
        world.Transform.Position = local.Transform.Position = new Vector3(30, 0, 0);
        stage.Step();
        float[] places = [.. world.Particles.ToArray().Select(static p => p.Position.X)];
        // A rate of 300 brings 10 particles in a frame; spread over a way of 30 they lie 3 apart,
        // in order of birth. Local positions are counted from the system, so the jump does not
        // show in them.
        Assert.That(places, Has.Length.EqualTo(10).And.All.InRange(0.1f, 30f));
        Assert.That(places.Zip(places.Skip(1), static (a, b) => b - a), Is.All.EqualTo(3).Within(0.01f));
        Assert.That(local.Particles.ToArray().Select(static p => p.Position), Is.All.EqualTo(Vector3.Zero));
    }

    [Test]
    public void By_hand_it_goes_on_while_time_is_stopped_and_waits_in_between()
    {
        using var stage = new Stage();
        ParticleSystem system = Make("Rate=30 StartLifetime=100 StartSpeed=1"), child = Make("Rate=30 StartLifetime=100", system.Transform);
        (Time.Scale, Time.FixedStep) = (float.Epsilon, 0);
        stage.Step(10);
        Assert.That((system.ParticleCount, child.ParticleCount), Is.EqualTo((0, 0)));
        // Frames bring nothing while time stands, but Simulate brings its own: 0.5 s at a rate of
        // 30 makes 15, in the child as well.
        system.Simulate(0.5f);
        (Time.Scale, Time.FixedStep) = (1, 1 / 30f);
        stage.Step(10);
        // Simulate leaves the system paused, so ten frames at normal speed have added nothing.
        Assert.That((system.ParticleCount, child.ParticleCount, system.IsPaused), Is.EqualTo((15, 15, true)));
        Assert.That(system.Particles[0].Position.Z, Is.EqualTo(0.47f).Within(0.04f));
        // The restart drops the 15 particles and 0.1 s brings 3 new ones, while the child, left
        // out, keeps its 15.
        system.Simulate(0.1f, withChildren: false, restart: true);
        Assert.That((system.ParticleCount, child.ParticleCount), Is.EqualTo((3, 15)));
        // Play wakes the child too, and three frames add about 3 to each.
        system.Play();
        stage.Step(3);
        Assert.That((system.ParticleCount, child.ParticleCount),
            Is.EqualTo((6, 18)).Using<(int, int)>(static (a, b) => Math.Abs(a.Item1 - b.Item1) <= 1 && Math.Abs(a.Item2 - b.Item2) <= 1));
    }

    private sealed class Ear : Component
    {
        public readonly List<(string, Vector3)> Heard = [];
        private readonly List<ParticleHit> _hits = [];

        protected internal override void ParticleCollisionStep(SceneObject other)
        {
            GetComponent<ParticleSystem>()!.GetCollisions(other, _hits);
            foreach (ParticleHit hit in _hits) Heard.Add((other.Name, hit.Point));
        }
    }

    [Test]
    public void Particles_hit_the_ground_tell_of_it_and_leave_others_behind()
    {
        using var stage = new Stage();
        var floor = new SceneObject("floor", typeof(BoxCollider));
        floor.GetComponent<BoxCollider>()!.Size = new Vector3(10, 1, 10);
        // LifetimeLoss=1 takes the whole life at the first hit, so a hit is also a death and sets
        // off the sub emitter.
        ParticleSystem rain =
            Make("Rate=0 Burst=(0 2) Loop=false StartLifetime=5 Gravity=1 CollidesWith=1 LifetimeLoss=1 SendsCollisions=true Space=World");
        ParticleSystem drops = Make("Rate=5 Burst=(0 3) StartLifetime=50 Space=World");
        rain.SubEmitterList = [new SubEmitter { System = drops, When = SubEmitterMoment.Death }];
        // Drops would also play on its own; stopped and emptied, it holds only what the deaths
        // bring: 2 deaths with a burst of 3 make 6, and its rate adds none.
        drops.Stop();
        drops.Clear();
        rain.Transform.Position = new Vector3(1, 3, 0);
        Ear ear = rain.SceneObject.AddComponent<Ear>();
        stage.Until(() => rain.IsStopped, "all rain has fallen", 40);
        Assert.That(ear.Heard, Has.Count.EqualTo(2));
        // The floor is 1 high around 0, so its top, where the rain lands, is at 0.5.
        Assert.That(ear.Heard.Select(static h => (h.Item1, MathF.Round(h.Item2.X, 3), MathF.Round(h.Item2.Y, 3))),
            Is.All.EqualTo(("floor", 1f, 0.5f)));
        Assert.That(drops.Particles.ToArray().Select(static p => MathF.Round(p.Position.Y, 1)), Is.EqualTo(Enumerable.Repeat(0.5f, 6)));
    }

    [Test]
    public void What_is_drawn_follows_scale_colours_and_life()
    {
        using var stage = new Stage();
        var parent = new SceneObject("parent") { Transform = { LocalScale = new Vector3(3) } };
        ParticleSystem system = Make("Rate=0 Burst=(0 1) StartLifetime=1 StartSize=2 HierarchyScaling=true StartColor=#FF8000 SizeOverLifetime=[(0 1) (1 0)] ColorOverLifetime=[0 #FFFFFFFF, 1 #FFFFFF00]", parent.Transform);
        ParticleRenderer renderer = system.GetComponent<ParticleRenderer>()!;
        renderer.SharedMaterial = new Material(Shader.Stage);
        stage.Step(15);
        var list = new RenderList();
        renderer.AddTo(list);
        Particle picture = list.Particles[0];
        Assert.That(picture.Size.X, Is.EqualTo(3).Within(1e-3f), "2 at birth, half of its life gone, in a space three times as large");
        Assert.That(Color.FromBytes(picture.Color),
            Is.EqualTo(new Color(1, 0.5f, 0, 0.5f)).Using<Color>(static (a, b) => (a.ToVector() - b.ToVector()).Length() < 0.01f));
        system.HierarchyScaling = false;
        // AddTo appends, so without clearing, the first entry would still be the picture from
        // before.
        list.Clear();
        renderer.AddTo(list);
        Assert.That(list.Particles[0].Size.X, Is.EqualTo(1).Within(1e-3f));
        var particles = new LivingParticle[4];
        Assert.That(system.GetParticles(particles), Is.EqualTo(1));
        // The new start size goes through the same curve: 20, halved at half of the life, is drawn
        // as 10.
        particles[0].StartSize = 20;
        system.SetParticles(particles, 1);
        list.Clear();
        renderer.AddTo(list);
        Assert.That(list.Particles[0].Size.X, Is.EqualTo(10).Within(1e-2f));
    }

    [Test]
    public void The_same_seed_gives_the_same_particles_and_the_games_own_chance_is_left_alone()
    {
        using var stage = new Stage();
        Randoms.Seed(5);
        float expected = Randoms.Value;
        // Seeding again goes back to before the expected value was drawn; had a system drawn from
        // Randoms, the last value would differ.
        Randoms.Seed(5);
        const string Settings = "Rate=60 Shape=Sphere StartSpeed=1..5 StartLifetime=1..2 Seed=3 Noise=1";
        ParticleSystem a = Make(Settings), b = Make(Settings);
        stage.Step(20);
        Assert.That(a.Particles.ToArray().Select(static p => p.Position), Is.EqualTo(b.Particles.ToArray().Select(static p => p.Position)));
        // 20 frames at a rate of 60 bring about 40, and none dies before 1 s. Two empty lists
        // would be equal too, which this rules out.
        Assert.That(a.ParticleCount, Is.GreaterThan(30));
        Assert.That(Randoms.Value, Is.EqualTo(expected));
    }
}
