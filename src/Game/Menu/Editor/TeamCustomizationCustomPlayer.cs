using Engine.Interface;

namespace Strikora.Menu;

/// <summary>A row of the team editor: a player's first name, surname and number.</summary>
public sealed class TeamCustomizationCustomPlayer : IEditedPlayer
{
    static readonly char[] trimChars = [' ', '-'];

    public required Element root;
    public required InputFieldCustom firstNameField;
    public required InputFieldCustom surnameField;
    public required InputFieldCustom numberField;

    /// <summary>Raised when the player has entered a new, valid name or number. Passes the previous number.</summary>
    public event Action<int>? NameOrNumberChanged;

    /// <summary>The footballer in this row; null if the team has fewer players than the editor has rows.</summary>
    public TeamPlayerDefinition? PlayerDef { get; private set; }
    public int PlayerId => PlayerDef?.PlayerId ?? 0;
    public int TeamId => PlayerDef?.TeamId ?? 0;

    // The last valid values of the three fields.
    public string FirstName { get; private set; } = "";
    public string Surname { get; private set; } = "";
    public int JerseyNumber { get; private set; }

    public IEnumerable<InputFieldCustom> TextFields => [firstNameField, surnameField, numberField];

    /// <summary>Whether name and number equal the original ones, ignoring upper and lower case.</summary>
    public bool IsDefault =>
        PlayerDef is not { } player
        || (
            FirstName.Equals(player.FirstName, StringComparison.OrdinalIgnoreCase)
            && Surname.Equals(player.LastName, StringComparison.OrdinalIgnoreCase)
            && JerseyNumber == player.JerseyNumber
        );

    public void Setup(TeamPlayerDefinition? playerDef)
    {
        PlayerDef = playerDef;
        root.Shown = playerDef != null;
        if (playerDef != null)
        {
            var (number, first, last) = TeamCustomizationProgress.GetNumberAndNames(playerDef);
            SetValues(first, last, number);
        }
        else
        {
            RestoreDefault();
        }
    }

    public void RestoreDefault() =>
        SetValues(PlayerDef?.FirstName ?? "", PlayerDef?.LastName ?? "", PlayerDef?.JerseyNumber ?? 0);

    public void Renumber(int number) => SetValues(FirstName, Surname, number);

    /// <summary>Accepts the typed values where they are valid, and restores the others.</summary>
    public void AcceptTypedValues()
    {
        var before = (FirstName, Surname, JerseyNumber);
        SetValues(FirstNameCheck(), SurnameCheck(), NumberCheck());
        if (IsDefault)
        {
            RestoreDefault();
        }
        if ((FirstName, Surname, JerseyNumber) != before)
        {
            NameOrNumberChanged?.Invoke(before.JerseyNumber);
        }
    }

    public void InputFieldsState(bool isLit, bool isCaptain)
    {
        foreach (var field in TextFields)
        {
            field.SetStateCaptain(isLit, isCaptain);
        }
    }

    string FirstNameCheck() => firstNameField.Text.Trim(trimChars);

    /// <summary>The typed surname, or the last valid one if the field is empty.</summary>
    string SurnameCheck() => surnameField.Text.Trim(trimChars) is { Length: > 0 } surname ? surname : Surname;

    /// <summary>The typed number, or the last valid one if the field holds no number above 0.</summary>
    int NumberCheck() =>
        int.TryParse(numberField.Text, CultureInfo.InvariantCulture, out int number) && number > 0
            ? number
            : JerseyNumber;

    void SetValues(string firstName, string surname, int number)
    {
        FirstName = firstName;
        Surname = surname;
        JerseyNumber = number;
        firstNameField.Text = firstName;
        surnameField.Text = surname;
        numberField.Text = $"{number}";
    }
}
