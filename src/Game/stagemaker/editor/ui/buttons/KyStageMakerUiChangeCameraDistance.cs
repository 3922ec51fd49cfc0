using System.Globalization;

namespace Vandrix;

/// <summary>Changes how the camera looks at the builder, one way after the other.</summary>
public sealed class KyStageMakerUiChangeCameraDistance : Singleton<KyStageMakerUiChangeCameraDistance>, IPointerDown, IPointerUp
{
    private const string Caption = "CAMERA";

    [TemplateField(Required = true)] public Button m_btnCamera = null!;
    [TemplateField(Required = true)] public TextLabel m_txtCamera = null!;
    [TemplateField(Required = true)] public CameraOffset[] m_cameraOffsets = [];
    private int m_cameraOffsetsIndex;

    public CameraOffset CurrentCameraOffset => m_cameraOffsets[m_cameraOffsetsIndex];

    public void OnPointerDown(PointerEvent e) => m_txtCamera.Color = Color.White;
    public void OnPointerUp(PointerEvent e) => m_txtCamera.Color = Color.Black;

    protected override void StartStep()
    {
        ShowNumber();
        m_btnCamera.Click.AsObservable().Subscribe(_ => TakeNext()).BindTo(this);
    }

    private void TakeNext()
    {
        m_cameraOffsetsIndex = (m_cameraOffsetsIndex + 1) % m_cameraOffsets.Length;
        KyPlayerCamera camera = KyBattleController.Instance.m_CameraManager!.PlayerCamera;
        CameraOffset next = CurrentCameraOffset;
        camera.SetFovOffset(next.FovOffset);
        camera.SetPosOffset(next.PosOffset);
        camera.SetLookOffset(next.LookOffset);
        ShowNumber();
    }

    private void ShowNumber() =>
        m_txtCamera.Text = Caption + (m_cameraOffsetsIndex + 1).ToString(CultureInfo.InvariantCulture);

    /// <summary>A way to look, by how it differs from the usual one.</summary>
    [TemplateRecord]
    public sealed class CameraOffset
    {
        /// <summary>In degrees.</summary>
        public int FovOffset;
        public Vector3 PosOffset, LookOffset;

        /// <summary>The camera keeps its direction while the builder turns.</summary>
        public bool IsLockCamera;
    }
}
