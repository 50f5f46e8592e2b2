namespace Pimm.Game.Trials;

/// <summary>What a view shows, without knowing the view.</summary>
public abstract class ViewModel;

/// <summary>A view that follows whichever view model it is given.</summary>
public abstract class BindingView : Component
{
    private readonly BindableProperty<ViewModel> mViewModelProperty = new();

    protected BindingView() => mViewModelProperty.OnValueChanged += OnBindingContextChanged;

    [NotAValue]
    public virtual ViewModel? BindingContext
    {
        get => mViewModelProperty.Value;
        set => mViewModelProperty.Value = value;
    }

    /// <summary>Lets go of the old view model and follows the new one.</summary>
    protected virtual void OnBindingContextChanged(ViewModel? oldViewModel, ViewModel? newViewModel)
    {
    }

    /// <summary>A view that is gone must not hear of its view model any more.</summary>
    protected override void Destroyed()
    {
        BindingContext = null;
        mViewModelProperty.OnValueChanged -= OnBindingContextChanged;
    }
}
