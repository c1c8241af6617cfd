import { callback, component, filter, hookObject, renderer, via } from '../hookObject';

export class AuthApi extends hookObject({
  LoginLogo: component<'hideLogo headerStyle logoStyle source'>(),
  LoginButton: component<'t global doLogin stateUsername statePassword auth colors screenProps'>(),
  renderAuthInputs: renderer<
    | 't authBg global backgroundColor textColor placeholderColor calcFontSize userIcon passwordIcon'
    | 'setUsernameState stateUsername setPasswordState statePassword doLogin setInputRef'
  >(),
  defaultSubsiteFilter: via('setDefaultSubsite', filter()),

  filterSignUpInputs: via('setSignUpInputsFilter', filter<any[]>()),
  SignUpInputComponent: renderer<'DefaultComponent label t field setValue theme initialValue'>(),
  signUpInputsValidation: callback<'doValidation fieldName field register t'>(),
  renderSignUpScreenAfterInputs: renderer(),
  SignupButton: component<
    'disabled global doSignup label loading spinnerColor' | 'visibleFields fieldValues formState getValues'
  >(),
  UserAgreementTextComponent: component<
    'register colors global t termsOfService privacyPolicy' | 'withCheckbox onPress onAgreementChecked agreementChecked'
  >(),
  UserAgreementModalComponent: component<'config modalContent modalHeader onClosed refModal hideModal'>(),
}) {}

export class InappProductsApi extends hookObject({
  ProductsListComponent: component(),
  IAPDisabledMessageComponent: via('setIAPAreDisabledComponent', component()),
}) {}
