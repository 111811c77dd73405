using Engine.Interface;

namespace Strikora.Menu;

/// <summary>A row of the team editor: a player's first name, surname and number.</summary>
public sealed class TeamCustomizationCustomPlayer : ICustomPlayer
{
    static readonly char[] trimChars = [' ', '-'];

    public required Element root;
    public required InputFieldCustom firstNameField;
    public required InputFieldCustom surnameField;
    public required InputFieldCustom numberField;

    /// <summary>A field was left with a value that is new and valid. It tells the number that he wore before.</summary>
    public event Action<int>? Changed;

    /// <summary>None for a row beyond the team's last player.</summary>
    public TeamPlayerDefinition? PlayerDef { get; private set; }
    public int PlayerId => PlayerDef?.PlayerId ?? 0;
    public int TeamId => PlayerDef?.TeamId ?? 0;

    // The last values that were accepted.
    public string FirstName { get; private set; } = "";
    public string Surname { get; private set; } = "";
    public int JerseyNumber { get; private set; }

    public IEnumerable<InputFieldCustom> Fields => [firstNameField, surnameField, numberField];

    /// <summary>It says what the game's data says, whatever the capitals.</summary>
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
            var (number, first, last) = TeamCustomizationProgress.NamesOf(playerDef);
            Accept(first, last, number);
        }
        else
        {
            RestoreDefault();
        }
    }

    public void RestoreDefault() =>
        Accept(PlayerDef?.FirstName ?? "", PlayerDef?.LastName ?? "", PlayerDef?.JerseyNumber ?? 0);

    public void Renumber(int number) => Accept(FirstName, Surname, number);

    /// <summary>Takes over what was typed.</summary>
    public void CheckFields()
    {
        var before = (FirstName, Surname, JerseyNumber);
        Accept(FirstNameCheck(), SurnameCheck(), NumberCheck());
        if (IsDefault)
        {
            RestoreDefault();
        }
        if ((FirstName, Surname, JerseyNumber) != before)
        {
            Changed?.Invoke(before.JerseyNumber);
        }
    }

    public void InputFieldsState(bool isLit, bool isCaptain)
    {
        foreach (var field in Fields)
        {
            field.SetStateCaptain(isLit, isCaptain);
        }
    }

    string FirstNameCheck() => firstNameField.Text.Trim(trimChars);

    /// <summary>An empty surname is put back.</summary>
    string SurnameCheck() => surnameField.Text.Trim(trimChars) is { Length: > 0 } surname ? surname : Surname;

    /// <summary>What is no number above 0 is put back.</summary>
    int NumberCheck() =>
        int.TryParse(numberField.Text, CultureInfo.InvariantCulture, out int number) && number > 0
            ? number
            : JerseyNumber;

    void Accept(string firstName, string surname, int number)
    {
        FirstName = firstName;
        Surname = surname;
        JerseyNumber = number;
        firstNameField.Text = firstName;
        surnameField.Text = surname;
        numberField.Text = $"{number}";
    }
}
