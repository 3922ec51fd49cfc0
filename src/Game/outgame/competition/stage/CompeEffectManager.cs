using System.Reactive;
using System.Reactive.Linq;
using Main.Util;

namespace Main.Competition;

/// <summary>Owns the particles that stand on the stage of a competition's room, and plays their sounds.</summary>
public sealed partial class CompeEffectManager : Singleton<CompeEffectManager>
{
    private const string Package = "Fx/fx_compe_pack";

    public Transform m_tfEffectRoot = null!, m_tfCenter = null!;

    /// <summary>The emblems of the two teams, and the place between them.</summary>
    public Transform m_tfKeyBlue = null!, m_tfKeyRed = null!, m_tfKeyVs = null!;

    /// <summary>The storm hangs on a carrier that goes with the camera.</summary>
    public Transform m_tfSnowstormParent = null!, m_tfSnowstorm = null!;
    public Transform m_tfTextWin = null!, m_tfTextWinLoop = null!, m_tfTextLose = null!, m_tfTextLoseLoop = null!;
    public Transform m_tfTextPlusBlue = null!, m_tfTextPlusRed = null!;

    /// <summary>Taken off the seconds after which an effect ends.</summary>
    public float m_destroyTimeAdjuster = 0.1f;

    /// <summary>What the main camera hangs from in the room, moved by the clips of the player.</summary>
    public Transform m_tfCameraParent = null!;
    public ClipPlayer m_cameraAnimation = null!;

    [NotInTemplate] public bool m_isEnable;

    private readonly Dictionary<string, CompeEffectTemplateInfo> m_effectNameToTemplate = [];

    /// <summary>Those that loop are kept and shown again.</summary>
    private readonly Dictionary<string, SceneObject> m_effectNameToInstance = [];
    private readonly List<SceneObject> m_dontLoopEffectList = [];
    private bool m_isUpdateSnowstorm;

    public Transform CenterTransform => m_tfCenter;
    public Transform BlueKeyTransform => m_tfKeyBlue;
    public Transform RedKeyTransform => m_tfKeyRed;
    public Transform CameraParent => m_tfCameraParent;
    public ClipPlayer CameraAnimation => m_cameraAnimation;

    /// <summary>One value when the effects can be shown.</summary>
    public IObservable<Unit> InitAndPreLoadEffect() => Observable.Defer(() =>
    {
        if (m_effectNameToTemplate.Count > 0) return Observable.Return(Unit.Default);
        return YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<SceneObject>(Package, true).Select(templates =>
        {
            foreach (SceneObject template in templates ?? throw new ResourceException($"{Package} cannot be loaded"))
                m_effectNameToTemplate[template.Name] = new CompeEffectTemplateInfo(template);
            return Unit.Default;
        });
    });

    public void SetEnable(bool aEnable) => m_isEnable = aEnable;

    /// <summary>Takes everything off the stage.</summary>
    public void Clear()
    {
        foreach (SceneObject kept in m_effectNameToInstance.Values)
            if (kept != null) kept.SetActive(false);
        foreach (SceneObject effect in m_dontLoopEffectList)
            if (effect != null) Destroy(effect);
        m_dontLoopEffectList.Clear();
        m_isUpdateSnowstorm = false;
    }

    /// <summary>The seconds after which an effect ends by itself, 0 for one that does not.</summary>
    public float _getDestroyTime(SceneObject? aEffect)
    {
        if (aEffect == null) return 0;
        var timer = aEffect.GetComponent<KyDestroyTimer>();
        if (timer == null) return 0;
        return timer.m_destroyTime > m_destroyTimeAdjuster ? timer.m_destroyTime - m_destroyTimeAdjuster : timer.m_destroyTime;
    }

    /// <summary>The stage is seen in a room only.</summary>
    protected override void StartStep() => SceneObject.SetActive(m_isEnable);

    protected override void AfterFrameStep()
    {
        if (!m_isUpdateSnowstorm) return;
        Camera? camera = MainControl.Instance.mainCamera;
        if (camera == null) return;
        m_tfSnowstormParent.Position = camera.Transform.Position;
        m_tfSnowstormParent.Rotation = camera.Transform.Rotation;
    }

    private void _showEffect(string aName, Transform aAnchor)
    {
        if (!m_isEnable) return;
        if (m_effectNameToInstance.TryGetValue(aName, out SceneObject? kept) && kept != null)
        {
            kept.SetActive(false);
            kept.Transform.SetParent(aAnchor, keepWorldPlacement: false);
            kept.SetActive(true);
            return;
        }
        if (!m_effectNameToTemplate.TryGetValue(aName, out CompeEffectTemplateInfo? info)) return;
        SceneObject effect = Copy(info.Template, aAnchor);
        effect.SetActive(true);
        if (info.IsLoop) m_effectNameToInstance[aName] = effect;
        else m_dontLoopEffectList.Add(effect);
    }

    private void _hideEffect(string aName)
    {
        if (m_effectNameToInstance.TryGetValue(aName, out SceneObject? kept) && kept != null)
        {
            kept.SetActive(false);
            return;
        }
        int first = m_dontLoopEffectList.FindIndex(effect => effect != null && effect.Name.Contains(aName, StringComparison.Ordinal));
        if (first < 0) return;
        Destroy(m_dontLoopEffectList[first]);
        m_dontLoopEffectList.RemoveAt(first);
    }

    /// <summary>An effect of the package.</summary>
    private sealed class CompeEffectTemplateInfo(SceneObject template)
    {
        public SceneObject Template { get; } = template;
        public bool IsLoop { get; } =
            template.GetComponentsInChildren<ParticleSystem>(includeInactive: true).Any(static particles => particles.Loop);
    }
}
