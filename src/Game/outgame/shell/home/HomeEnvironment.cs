/*
 * Sets the look of the home stage while it is enabled. StartStep waits for the parameter table,
 * loads the season's front and back particles and hangs copies of them under this object.
 * Separately, each enabling starts Fade, which moves the main camera's background colour and bloom
 * from their present values to the ones set here; disabling stops it where it is.
 */
using System.Collections;
using System.Reactive.Linq;
using Main.CacheData;

namespace Vandrix;

/// <summary>A mood of the home stage: the camera fades to its sky and glow when it is enabled, and the season drifts through it.</summary>
public sealed class HomeEnvironment : Component
{
    private const string Folder = "Main/Background/", Standard = "ParticleStandard";

    /// <summary>Of the fade, in seconds.</summary>
    public float Duration = 0.1f;
    public Color backgroundColor = new(0.863f, 0.863f, 0.863f);

    /// <summary>The seasons that the table of parameters chooses among.</summary>
    public string[] particleName = [];
    public BloomParameter bloomParameter = BloomParameter.Default;

    /// <summary>Before and behind the hero.</summary>
    private readonly SceneObject?[] homeBackParticle = new SceneObject?[2];
    /// <summary>
    /// The last wish given to SetParticle, kept because the particles may still be loading;
    /// StartStep applies it once they are there.
    /// </summary>
    private bool showsParticles = true;
    private Routine? fade;

    public void SetParticle(bool enable)
    {
        showsParticles = enable;
        foreach (SceneObject? particles in homeBackParticle)
            if (particles != null) particles.SetActive(enable);
    }

    /// <summary>
    /// Both particles of a pair share a path and differ in the ending, as in
    /// Main/Background/ParticleStandard_F and _B.
    /// </summary>
    protected override void StartStep() => ObservableMasterData.Load<KyMasterDataAll>()
        .Select(_ => Folder + Season())
        .SelectMany(static pair => Observable.Zip(Load(pair + "_F"), Load(pair + "_B")))
        .Subscribe(templates =>
        {
            // Slot 0 is _F and slot 1 is _B, in the order of the Zip. A template that is missing
            // leaves its slot empty.
            foreach ((int slot, SceneObject? template) in templates.Index())
                if (template != null) homeBackParticle[slot] = Copy(template, Transform);
            SetParticle(showsParticles);
        })
        .BindTo(this);

    protected override void EnablingStep() => fade = StartRoutine(Fade());
    protected override void DisablingStep() => StopRoutine(fade);

    private static IObservable<SceneObject?> Load(string path) => YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(path, true);

    /// <summary>
    /// A param1 of 1 switches the season on, and param3 is the index into particleName, cut to a
    /// whole number. An index outside the array gives the standard particles.
    /// </summary>
    private string Season() => KyMasterDataAll.GetById(vdx_Param_All_ID.HOME_BACKGROUND_SEASON) is { param1: 1 } season
        ? particleName.ElementAtOrDefault((int)season.param3) ?? Standard
        : Standard;

    private IEnumerator Fade()
    {
        // The starting values are read after this pause, so a fade that follows a broken-off one
        // goes on from the colour reached.
        yield return null;
        Camera? camera = App.MainCamera;
        if (camera == null) yield break;
        var bloom = camera.GetComponent<Bloom>();
        Color colorSource = camera.BackgroundColor;
        // The default is not used: without a bloom the loop writes none.
        BloomParameter bloomSource = bloom == null ? default : BloomParameter.Read(bloom);
        // The camera is tested in each round, as it can go away between frames.
        for (float amount = 0; amount < 1 && camera != null;)
        {
            // With a Duration of 0.1 and frames of 0.05 s the amount is 0.5, then 1. Min makes the
            // last step land exactly on the target, and a Duration of 0 gets there in one step
            // without a division.
            amount = Duration > 0 ? MathF.Min(amount + Time.Delta / Duration, 1) : 1;
            camera.BackgroundColor = Color.Lerp(colorSource, backgroundColor, amount);
            if (bloom != null) bloomSource.Toward(bloomParameter, amount).Write(bloom);
            yield return null;
        }
    }

    /// <summary>How much glows, and how far.</summary>
    public record struct BloomParameter(float Threshold, float Intensity, float BlurSize, int BlurIterations)
    {
        public static BloomParameter Default => new(0.65f, 1.25f, 1.5f, 1);

        public static BloomParameter Read(Bloom bloom) => new(bloom.Threshold, bloom.Intensity, bloom.BlurSize, bloom.BlurIterations);

        /// <summary>
        /// Takes the record apart by position, so the order here must match that of its parameters.
        /// </summary>
        public readonly void Write(Bloom bloom) => (bloom.Threshold, bloom.Intensity, bloom.BlurSize, bloom.BlurIterations) = this;

        /// <summary>
        /// The iterations are whole numbers and the change is cut towards zero: from 1 to 4 at an
        /// amount of 0.5 gives 1 + 1 = 2, and 4 is reached only at 1.
        /// </summary>
        public readonly BloomParameter Toward(BloomParameter target, float amount) => new(
            float.Lerp(Threshold, target.Threshold, amount), float.Lerp(Intensity, target.Intensity, amount),
            float.Lerp(BlurSize, target.BlurSize, amount), BlurIterations + (int)((target.BlurIterations - BlurIterations) * amount));
    }
}
