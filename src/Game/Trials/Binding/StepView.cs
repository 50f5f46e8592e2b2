using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Trials;

/// <summary>A form that writes what the player enters into its view model, and shows what stands there.</summary>
public sealed class StepView : BindingView
{
    public InputField? nameInputField;
    public InputField? jobInputField;
    public InputField? atkInputField;
    public Label? nameMessageText;
    public Label? jobMessageText;
    public Label? atkMessageText;
    public Label? successRateMessageText;
    public Slider? successRateSlider;
    public Toggle? joinToggle;
    public Button? joinInButton;
    public Button? waitButton;

    public StepViewModel? ViewModel => (StepViewModel?)BindingContext;

    public void iptName_ValueChanged() => ViewModel?.mName.Value = nameInputField.IfExists()?.Value;

    public void iptJob_ValueChanged() => ViewModel?.mJob.Value = jobInputField.IfExists()?.Value;

    public void iptATK_ValueChanged()
    {
        if (int.TryParse(atkInputField.IfExists()?.Value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var attack))
        {
            ViewModel?.mATK.Value = attack;
        }
    }

    public void sliderSuccessRate_ValueChanged() => ViewModel?.mSuccessRate.Value = successRateSlider.IfExists()?.Value ?? 0;

    public void toggle_ValueChanged() => ViewModel?.mState.Value = joinToggle.IfExists()?.On == true ? State.JoinIn : State.Wait;

    public void UpdateControls() => joinToggle.IfExists()?.On = false;

    public void JoinInBattleTeam() => ViewModel?.JoininCurrentTeam();

    public void JoinInClan() => ViewModel?.JoininClan();

    protected override void OnBindingContextChanged(ViewModel? oldViewModel, ViewModel? newViewModel)
    {
        base.OnBindingContextChanged(oldViewModel, newViewModel);
        if (oldViewModel is StepViewModel old)
        {
            old.mName.OnValueChanged -= NameValueChanged;
            old.mJob.OnValueChanged -= JobValueChanged;
            old.mATK.OnValueChanged -= ATKValueChanged;
            old.mState.OnValueChanged -= StateValueChanged;
            old.mSuccessRate.OnValueChanged -= SuccessRateValueChanged;
        }

        if (newViewModel is StepViewModel now)
        {
            now.mName.OnValueChanged += NameValueChanged;
            now.mJob.OnValueChanged += JobValueChanged;
            now.mATK.OnValueChanged += ATKValueChanged;
            now.mState.OnValueChanged += StateValueChanged;
            now.mSuccessRate.OnValueChanged += SuccessRateValueChanged;
        }
    }

    private static void Show(Label? label, string? text) => label.IfExists()?.Text = text ?? "";

    private void NameValueChanged(string? oldValue, string? newValue) => Show(nameMessageText, newValue);

    private void JobValueChanged(string? oldValue, string? newValue) => Show(jobMessageText, newValue);

    private void ATKValueChanged(int oldValue, int newValue) => Show(atkMessageText, newValue.ToString(CultureInfo.InvariantCulture));

    private void SuccessRateValueChanged(float oldValue, float newValue) => Show(successRateMessageText, newValue.ToString(CultureInfo.InvariantCulture));

    private void StateValueChanged(State oldValue, State newValue)
    {
        joinInButton.IfExists()?.Usable = newValue == State.JoinIn;
        waitButton.IfExists()?.Usable = newValue == State.Wait;
    }
}

/// <summary>Gives a form its view model when the scene begins.</summary>
public sealed class main : Component
{
    public StepView? stepView;

    protected override void FirstFrame() => stepView.IfExists()?.BindingContext = new StepViewModel();
}
